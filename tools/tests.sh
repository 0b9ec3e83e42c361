# Sourced by ./check, tools/stories and tools/sweeps.

# run_tests OPTION-OF-CTEST...: tells in a few lines why a test failed, and ends with the line "N passed, N failed".
run_tests() (
  exec 8>"$build/.tests"  # two runs of one build would write the same log
  flock 8
  ctest --test-dir "$build" -j "${LARKFIELD_JOBS:-$(nproc)}" --output-on-failure "$@" 2>&1 |
    awk -v all="$build/Testing/Temporary/LastTest.log" '
      / Test +#[0-9]+: |^[0-9]+% tests passed/ {
        failed += failing && !inside  # else it has told each of its tests
        failing = / Test +#[0-9]+: / && !/   Passed /
        stories += / Test +#[0-9]+: story\/.*   Passed /
        inside = told = left = 0
        if (failing) { sub(/^.* Test +#[0-9]+: /, ""); print "failed  " $0 }
        next
      }
      !failing { next }
      /^\[  FAILED  \] .* ms\)$/ { ++inside; ++failed }
      /: Failure$|^unknown file: |runtime error: |ERROR: .*Sanitizer|: broken: |^terminate called|^tests\/scripts\/[^ ]+: / { left = 6 }
      left > 0 && told < 30 { print "    " substr($0, 1, 240); --left; ++told }
      END {
        while ((getline < all) > 0) if (/^\[  PASSED  \] [0-9]+ test/) passed += $4
        print passed + stories " passed, " failed + 0 " failed"
      }'
)
