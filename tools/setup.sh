# For ./play and ./check, which stand in the project's folder when they read this.

set -o pipefail  # a compiler that fails before a pipe has failed

say() { printf '\n== %s\n' "$*"; }
fail() { printf '%s\n' "$*" >&2; exit 1; }

# Every build takes so many cores at most: all that there are, if the memory is enough. A compiler takes up to 0.7 GB.
cores=$(nproc) room=$(awk '/^MemAvailable/ { print 1 + int($2 / 700000) }' /proc/meminfo)
JOBS=${JOBS:-$((cores < room ? cores : room))}

# Of a machine's compilers, the one that packages.txt names: what was chosen for other projects does not fit.
unset CXX CXXFLAGS LDFLAGS

# Checkouts on one machine share what they have compiled.
export CCACHE_BASEDIR=${CCACHE_BASEDIR:-$(dirname "$PWD")} CCACHE_NOHASHDIR=1

install_missing() {
  # All were there, and nothing has been installed or removed since.
  if [ build/packages -nt tools/packages.txt ] && [ build/packages -nt /var/lib/dpkg/status ]; then return; fi
  command -v dpkg-query >/dev/null || fail "This is no Debian. Install by hand what tools/packages.txt lists, then run cmake and ninja."
  local wanted missing rights=()
  wanted=$(grep -v '^#' tools/packages.txt)
  missing=$(comm -23 <(sort -u <<<"$wanted") \
    <(dpkg-query -W -f='${db:Status-Status} ${Package}\n' 2>/dev/null | sed -n 's/^installed //p' | sort -u))
  [ -n "$missing" ] || { mkdir -p build; touch build/packages; return; }

  say "Installing" $missing
  if [ "$(id -u)" != 0 ]; then
    command -v sudo >/dev/null || fail "These packages are missing, and only root can install them: run  apt-get install" $missing
    rights=(sudo)
  fi
  "${rights[@]}" apt-get update -q
  "${rights[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -q -y --no-install-recommends $missing ||
    fail "The packages could not be installed. The reason stands above; without a network there is no way round it."
}

# build FOLDER TARGET [-DOPTION=VALUE...]
build() {
  local folder=$1 target=$2 log=$1/setup.log
  shift 2
  # A build names whole paths: in a checkout that has been moved or copied, it would go on with the old one.
  local home=$(sed -n 's/^CMAKE_HOME_DIRECTORY:INTERNAL=//p' "$folder/CMakeCache.txt" 2>/dev/null)
  [ -z "$home" ] || [ "$home" -ef . ] || rm -rf "$folder"
  mkdir -p "$folder"
  if [ ! -e "$folder/build.ninja" ] || [ "$(cat "$folder/options" 2>/dev/null)" != "$*" ]; then
    cmake -S . -B "$folder" -G Ninja "$@" >"$log" 2>&1 || { cat "$log"; fail "The build could not be set up."; }
    echo "$*" >"$folder/options"
  fi
  # A terminal gets one line that counts the steps.
  if [ -t 1 ]; then ninja -C "$folder" -j "$JOBS" "$target"; else ninja --quiet -C "$folder" -j "$JOBS" "$target" | sed '/no work to do/d'; fi ||
    fail "The build failed. The first error above is the one to read."
}
