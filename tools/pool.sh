# Sourced by ./check and tools/stories: runs suites of tests and stories side by side, each once, in a process of its own.
# A job is a line: "story NAME [OPTION...]", or "PROGRAM SUITE".
export build SDL_VIDEODRIVER=dummy SDL_AUDIODRIVER=dummy
# Memory that was freed is kept for the next use: fresh pages cost more than the work in them.
export GLIBC_TUNABLES=glibc.malloc.mmap_threshold=33554432:glibc.malloc.trim_threshold=1073741824:glibc.malloc.hugetlb=1
export ASAN_OPTIONS=${ASAN_OPTIONS:-quarantine_size_mb=64:malloc_context_size=12:allocator_release_to_os_interval_ms=-1}
export logs=$build/logs

# Stories that say so are played once more, with other options.
story_jobs() {
  [ $# -gt 0 ] || set -- tests/scripts/*.txt
  local name
  for name in $(basename -a -s .txt "$@"); do
    echo "story $name"
    sed -n "s/^# also: /story $name /p" "tests/scripts/$name.txt"
  done
}

test_jobs() {
  local program
  for program in "$@"; do
    "$build/$program" --gtest_list_tests | sed -n "s/^\([^ ]*\)\.\( .*\)\?$/$program \1/p"
  done
}

# The lines of a test's log that tell why it failed.
why_tests_failed() {
  awk '/^\[ RUN / { name = $4; count = 0; left = 0 }
       /: Failure$|^unknown file: |runtime error: |ERROR: .*Sanitizer|: broken: |^terminate called/ { left = 6 }
       left > 0 && count < 12 { lines[count++] = substr($0, 1, 240); left-- }
       /^\[  FAILED  \].* ms\)$/ { tell("") }
       /^\[       OK \]|^\[  SKIPPED \]/ { name = "" }
       END { if (name != "") tell(" (it crashed or hung)") }
       function tell(how) { print "failed  " name how; for (i = 0; i < count; i++) print "    " lines[i]; name = "" }' "$1" | head -40
}

# Writes the job's log, and beside it how many passed, how many failed, and its milliseconds.
run_job() {
  local name=$*
  local log=$logs/${name//[ \/]/-}.log status=0 passed=0 failed=0 report= start=${EPOCHREALTIME//[.,]/}
  if [ "$1" = story ]; then
    timeout 900 "$build/larkfield-story" "tests/scripts/$2.txt" "${@:3}" >"$log" 2>&1 || status=$?
    passed=$((status == 0))
    [ $status = 0 ] || report="failed  story ${*:2}: $(
      if [ $status = 1 ] && tail -1 "$log" | grep -a '^tests/scripts/'; then :; else
        echo "it crashed or hung (status $status)"
        grep -a -m1 -A8 -E 'runtime error: |ERROR: .*Sanitizer|: broken: |^terminate called' "$log"
      fi)"
  else
    timeout 900 "$build/$1" --gtest_filter="$2.*" >"$log" 2>&1 || status=$?
    passed=$(grep -a -c '^\[       OK \]' "$log")
    failed=$(grep -a -c '^\[  FAILED  \].* ms)$' "$log")
    [ $status = 0 ] || report=$(why_tests_failed "$log")
  fi
  if [ $status != 0 ]; then
    [ -n "$report" ] || report="failed  $2 (status $status)"$'\n'$(grep -a -m1 -A12 'ERROR: .*Sanitizer' "$log" | cut -c1-200)
    [ "$failed" -gt 0 ] || failed=1
    printf '%s\n    all of it: %s\n' "$report" "$log"
  fi
  echo "$passed $failed $(((${EPOCHREALTIME//[.,]/} - start) / 1000)) $*" >>"$logs/results"
}
export -f run_job why_tests_failed

# Reads the jobs, runs them, and ends with the line "N passed, N failed".
run_jobs() {
  local jobs turn
  jobs=$(cat)
  exec {turn}>"$build/.pool"  # two runs of one build would count each other's jobs
  flock "$turn"
  rm -rf "$logs"
  mkdir -p "$logs"
  xargs -P "${LARKFIELD_JOBS:-$(nproc)}" -L 1 bash -c 'run_job "$@"' job <<<"$jobs"
  awk -v jobs="$(wc -l <<<"$jobs")" '{ passed += $1; failed += $2 }
    END { failed += jobs - NR; print passed + 0 " passed, " failed " failed"; exit failed > 0 }' "$logs/results"
}
