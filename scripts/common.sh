# Shared by ./play, ./test and the scripts beside this file: packages, configuring, building.
set -euo pipefail
cd "$(dirname "${BASH_SOURCE[0]}")/.."

say() { printf '\033[1m==> %s\033[0m\n' "$*"; }
fail() { printf '\033[1;31mFailed: %s\033[0m\n' "$*" >&2; exit 1; }

# Installs the Debian packages that are missing: those of packages.txt, and those that the arguments name.
install_packages() {
  local wanted missing
  wanted=$(printf '%s\n' $(<scripts/packages.txt) "$@" | sort -u)
  mapfile -t missing < <(comm -23 <(echo "$wanted") \
    <(dpkg-query -W -f='${db:Status-Status} ${Package}\n' $wanted 2>/dev/null | sed -n 's/^installed //p' | sort -u))
  [ ${#missing[@]} -eq 0 ] && return
  say "Installing packages: ${missing[*]}"
  local sudo=()
  if [ "$(id -u)" -ne 0 ]; then
    command -v sudo >/dev/null || fail "these packages need to be installed as root, and there is no sudo: ${missing[*]}"
    sudo=(sudo)
  fi
  local log; log=$(mktemp)
  { "${sudo[@]}" apt-get update && "${sudo[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -y "${missing[@]}"; } >"$log" 2>&1 ||
    { tail -n 20 "$log" >&2; fail "the packages could not be installed (the whole output is in $log)"; }
  rm -f "$log"
}

# build PRESET: configures, then builds what changed.
build() {
  local log configured=$1; log=$(mktemp)
  case $1 in benchmarks | playthroughs) configured=player ;; esac
  say "Building ($1)"
  # A second time from nothing: a folder that was moved since the last build needs that.
  cmake --preset "$configured" >"$log" 2>&1 || cmake --fresh --preset "$configured" >"$log" 2>&1 ||
    { cat "$log" >&2; fail "the build could not be configured"; }
  if [ -t 1 ]; then  # a person watches the progress
    cmake --build --preset "$1" || fail "the code does not compile; the first error stands above"
  else
    cmake --build --preset "$1" >"$log" 2>&1 ||
      { grep -v '^\[[0-9/]*\] \(Building\|Linking\)' "$log" | head -n 200 >&2; fail "the code does not compile; the first error stands above"; }
  fi
  rm -f "$log"
}
