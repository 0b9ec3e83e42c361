# Sourced by ./play and ./check: installs what is missing, and builds.
say() { echo "larkfield: $*" >&2; }
fail() { say "$*"; exit 1; }

install_missing() {
  command -v dpkg-query >/dev/null || { say "This is no Debian or Ubuntu: please install the packages in tools/packages.txt yourself."; return; }
  local missing
  missing=$(comm -23 <(sort tools/packages.txt) <(dpkg-query -W -f='${db:Status-Status} ${Package}\n' 2>/dev/null | sed -n 's/^installed //p' | sort -u))
  [ -n "$missing" ] || return 0
  say "Installing what is missing (needed once):" $missing
  local root=
  if [ "$(id -u)" != 0 ]; then
    command -v sudo >/dev/null || fail "Please run this as administrator: apt-get install" $missing
    root=sudo
  fi
  local log
  log=$(mktemp)
  { $root apt-get update -qq && $root env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends $missing; } >"$log" 2>&1 ||
    { tail -5 "$log" >&2; fail "The packages could not be installed. Is this machine online? The whole story: $log"; }
  rm -f "$log"
}

# LARKFIELD_BUILD names another folder to build in; LARKFIELD_CMAKE gives CMake options, which that folder then keeps.
build=${LARKFIELD_BUILD:-build}

# Reads ninja's lines. On a terminal it shows one moving line, elsewhere a line for every tenth.
show_progress() {
  local line share told=0
  while IFS= read -r line; do
    [[ $line =~ ^\[([0-9]+)/([0-9]+)\]\ (Building|Linking) ]] || continue
    share=$((100 * BASH_REMATCH[1] / BASH_REMATCH[2]))
    if [ -t 2 ]; then
      printf '\rlarkfield: Building, %d %% done' "$share" >&2
      told=1
    elif [ $((share / 10)) -gt "$told" ] && [ "${BASH_REMATCH[2]}" -ge 20 ]; then
      told=$((share / 10))
      say "Building, ${told}0 % done"
    fi
  done
  if [ -t 2 ] && [ "$told" = 1 ]; then echo >&2; fi
}

# build TARGET...
build() {
  local log=$build/log.txt
  mkdir -p "$build"
  if [ ! -f "$build/build.ninja" ] || [ -n "${LARKFIELD_CMAKE:-}" ]; then
    [ -f "$build/build.ninja" ] || say "Preparing a first build, which takes about two minutes"
    cmake --preset default -B "$build" ${LARKFIELD_CMAKE:-} >"$log" 2>&1 ||
      { rm -f "$build/build.ninja"; tail -20 "$log" >&2; fail "The build could not be prepared (see $log)"; }
  fi
  NINJA_STATUS='[%f/%t] ' ninja -C "$build" "$@" 2>&1 | tee "$log" | show_progress ||
    { grep -E -A12 'error:|undefined symbol|CMake Error' "$log" | head -80 >&2; fail "The build failed (the whole story: $log)"; }
}
