# What ./play, ./test, ./bench and .ci/run share: finding what the machine lacks, and building what is out of date.
set -euo pipefail
root=$(cd "$(dirname "${BASH_SOURCE[0]}")/.." && pwd)
export DOTNET_NOLOGO=1 DOTNET_CLI_TELEMETRY_OPTOUT=1
export DOTNET_SYSTEM_GLOBALIZATION_INVARIANT=1    # otherwise the SDK doesn't start where ICU is missing; the game needs none
[[ -n ${DOTNET_CLI_HOME:-} || -w ${HOME:-} ]] || export DOTNET_CLI_HOME=$root/build/home    # a container's user often has no home

fail() {
  echo "$*" >&2
  exit 1
}

on_linux() { [[ $OSTYPE == linux* ]]; }

# A container may have two cores of a machine of sixty-four, and the runtime knows where to look.
count_cores() { dotnet msbuild "$root/src/Engine" -getProperty:Cores; }

has_screen() { ! on_linux || [[ -n ${DISPLAY:-}${WAYLAND_DISPLAY:-}${SDL_VIDEO_DRIVER:-} ]]; }

# need FILE:PACKAGE…   installs the Debian packages whose command or library is missing
need() {
  on_linux || return 0
  local wish libraries output missing=()
  libraries=$(PATH=$PATH:/sbin:/usr/sbin ldconfig -p)
  for wish; do
    command -v "${wish%:*}" >/dev/null || [[ $libraries == *"/${wish%:*}"* ]] || missing+=("${wish#*:}")
  done
  ((${#missing[@]})) || return 0

  command -v apt-get >/dev/null || fail "Please install what Debian calls: ${missing[*]}"
  ((EUID == 0)) || fail "Something is missing. Please run: sudo apt-get install --no-install-recommends ${missing[*]}"
  echo "Installing ${missing[*]}… If the system is installing updates, this waits for them." >&2
  until output=$(install_packages "${missing[@]}" 2>&1); do
    [[ $output == *'Could not get lock'* ]] || fail "$output"
    sleep 5
  done
}

install_packages() {
  export LC_ALL=C DEBIAN_FRONTEND=noninteractive
  apt-get update -qq && apt-get install -qq -y --no-install-recommends "$@"
}

need_window() { need libGL.so.1:libgl1; }

need_offscreen() { need libGL.so.1:libgl1 libEGL.so.1:libegl1; }

# Sets DISPLAY to a screen that nobody sees, for as long as this process lives, also after an exec.
start_virtual_screen() {
  need libGL.so.1:libgl1 Xvfb:xvfb
  local number
  read -r number < <(
    exec 3>&1 &>/dev/null
    Xvfb -displayfd 3 -screen 0 3840x2160x24 -nolisten tcp -noreset &
    exec 3>&-
    tail --pid=$$ -s 0.2 -f /dev/null
    kill $!
  ) || fail "The virtual screen did not start."
  export DISPLAY=:$number
}

# is_fresh STAMP 'PATH…'   passes over hidden files, which a Mac writes wherever somebody has looked
is_fresh() {
  [[ -e $1 && -z $(cd "$root" && find $2 ! -name '.*' -newer "$1" -print -quit) ]]
}

# Holds file 9 until the calling shell ends, so that two commands never build into the same folder at once.
take_turn() {
  mkdir -p "$root/build/stamps" 2>/dev/null && [[ -w $root/build/stamps ]] ||
    fail "The game is built into $root/build, where you may not write. Please use a copy of your own."
  command -v flock >/dev/null || return 0
  exec 9>"$root/build/stamps/turn"
  flock --nonblock 9 || { echo "Waiting for another build…" >&2; flock 9; }
}

# when_changed NAME 'PATH…' COMMAND…   runs the command unless it has succeeded since the paths last changed
when_changed() (
  stamp=$root/build/stamps/$1
  is_fresh "$stamp" "$2" && exit
  take_turn
  is_fresh "$stamp" "$2" && exit
  rm -f "$stamp"
  touch "$stamp.begun"    # before the work, so that an edit made meanwhile counts as newer
  "${@:3}" 9>&- || exit   # the compiler leaves helpers running, which must not keep the turn
  mv "$stamp.begun" "$stamp"
)

compile() {
  (cd "$root" && dotnet --version) &>/dev/null || fail "This needs the .NET 10 SDK: https://dotnet.microsoft.com/download/dotnet/10.0"
  [[ $(dotnet --list-runtimes) == *"AspNetCore.App 10."* ]] ||
    fail "This needs the ASP.NET Core 10 runtime too, which some systems keep in a package of its own, such as aspnet-runtime."
  [[ -d $root/build/obj ]] || echo "The first start fetches packages, compiles, and builds the content: a minute or two." >&2
  echo "Compiling…" >&2
  local output
  output=$(cd "$root" && dotnet build "$1" --configuration Release --verbosity quiet 2>&1) || { sort -u <<<"$output" >&2; return 1; }
}

code='src tools Directory.* global.json'

build_program() { when_changed program "$code" compile tools/Play.slnf; }

build_everything() { when_changed everything "$code tests benchmarks" compile Solumea.slnx; }

content_builder() { dotnet "$root/build/bin/ContentBuilder/release/ContentBuilder.dll" "$@"; }

build_content() {
  [[ -e $root/build/content/checked ]] || rm -f "$root/build/stamps/content"
  when_changed content "$code content" content_builder
}

# Runs the builder with switches of its own, whose result the next plain start must not take for its own.
build_content_with() {
  rm -f "$root/build/stamps/content"
  (take_turn && content_builder "$@")
}
