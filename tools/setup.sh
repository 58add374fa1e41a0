# Functions of ./play and ./check. They source this file from the project's folder.

set -o pipefail  # a failed build counts even if its output goes through a pipe

say() { printf '\n== %s\n' "$*"; }
fail() { printf '%s\n' "$*" >&2; exit 1; }

# Number of compilers that run at once: one for each core, but no more than fit into memory. Each takes up to 0.7 GB.
cores=$(nproc) room=$(awk '/^MemAvailable/ { print 1 + int($2 / 700000) }' /proc/meminfo)
JOBS=${JOBS:-$((cores < room ? cores : room))}

# Always build with the compiler from packages.txt, whatever these variables say for other projects.
unset CXX CXXFLAGS LDFLAGS

# Lets all checkouts on this machine share the compiler cache.
export CCACHE_BASEDIR=${CCACHE_BASEDIR:-$(dirname "$PWD")} CCACHE_NOHASHDIR=1
# But a path with a space ends up in the cached lists of headers. Other checkouts would then watch the headers there, not their own.
if [[ $PWD == *" "* ]]; then export CCACHE_NAMESPACE=$PWD; fi

install_missing() {
  # Nothing has been installed or removed since all packages were found.
  if [ build/packages -nt tools/packages.txt ] && [ build/packages -nt /var/lib/dpkg/status ]; then return; fi
  command -v dpkg-query >/dev/null || fail "This is not Debian. Install the packages listed in tools/packages.txt by hand, then build with cmake and ninja."
  local wanted missing rights=()
  wanted=$(grep -v '^#' tools/packages.txt)
  missing=$(comm -23 <(sort -u <<<"$wanted") \
    <(dpkg-query -W -f='${db:Status-Status} ${Package}\n' 2>/dev/null | sed -n 's/^installed //p' | sort -u))
  [ -n "$missing" ] || { mkdir -p build; touch build/packages; return; }

  say "Installing" $missing
  if [ "$(id -u)" != 0 ]; then
    command -v sudo >/dev/null || fail "These packages are missing. Install them as root:  apt-get install" $missing
    rights=(sudo)
  fi
  "${rights[@]}" apt-get update -q
  "${rights[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -q -y --no-install-recommends $missing ||
    fail "The packages could not be installed; the messages above say why. This step needs a network connection."
}

# build FOLDER TARGET [-DOPTION=VALUE...]
build() {
  local folder=$1 target=$2 log=$1/setup.log
  shift 2
  # A build folder contains absolute paths. Start again if this checkout has been moved or copied.
  local home=$(sed -n 's/^CMAKE_HOME_DIRECTORY:INTERNAL=//p' "$folder/CMakeCache.txt" 2>/dev/null)
  [ -z "$home" ] || [ "$home" -ef . ] || rm -rf "$folder"
  mkdir -p "$folder"
  if [ ! -e "$folder/build.ninja" ] || [ "$(cat "$folder/options" 2>/dev/null)" != "$*" ]; then
    cmake -S . -B "$folder" -G Ninja "$@" >"$log" 2>&1 || { cat "$log"; fail "CMake could not set up the build; the messages above say why."; }
    echo "$*" >"$folder/options"
  fi
  # On a terminal, ninja shows its progress in one line; elsewhere only problems are printed.
  if [ -t 1 ]; then ninja -C "$folder" -j "$JOBS" "$target"; else ninja --quiet -C "$folder" -j "$JOBS" "$target" | sed '/no work to do/d'; fi ||
    fail "The build failed. Read the first error above."
}
