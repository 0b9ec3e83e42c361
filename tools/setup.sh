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

# build TARGET...
build() {
  local log=build/log.txt
  mkdir -p build
  command -v ccache >/dev/null && export CMAKE_CXX_COMPILER_LAUNCHER=ccache CCACHE_BASEDIR="$PWD" CCACHE_NOHASHDIR=1 CCACHE_INODECACHE=1 \
    CCACHE_SLOPPINESS=pch_defines,time_macros,include_file_mtime,include_file_ctime CCACHE_MAXSIZE=20G
  if [ ! -f build/build.ninja ]; then
    say "Preparing the build"
    cmake -S . -B build -G Ninja -DCMAKE_CXX_COMPILER=clang++-19 >"$log" 2>&1 ||
      { rm -f build/build.ninja; tail -20 "$log" >&2; fail "The build could not be prepared (see $log)"; }
  fi
  say "Building (a first build takes some minutes)"
  ninja -C build "$@" >"$log" 2>&1 || { grep -E -A12 'error:|FAILED|undefined symbol|CMake Error' "$log" | head -80 >&2; fail "The build failed (the whole story: $log)"; }
}
