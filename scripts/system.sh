# Checks what the program needs of the system. Sourced by play, test and benchmarks/run, which set $root.

say() { echo "$*" >&2; }

# A start from the desktop may not have the SDK in its PATH. Microsoft's install script puts it into ~/.dotnet.
PATH=$PATH:~/.dotnet${DOTNET_ROOT:+:$DOTNET_ROOT}
# The first dotnet in PATH may be an older one. Programs find the runtime of an SDK outside the system's folders only by this variable, which may name an
# older one too.
DOTNET_ROOT=$(type -ap dotnet | while read -r dotnet; do
  "$dotnet" --list-sdks 2>/dev/null | sed -n 's|^10\..*\[\(.*\).sdk\].*|\1|p' | grep . && break
done | tail -n 1)
export DOTNET_ROOT PATH=${DOTNET_ROOT:+$DOTNET_ROOT:}$PATH

need_sdk() {
  [ -n "$DOTNET_ROOT" ] && return
  say "The .NET 10 SDK is missing. See https://dot.net for how to install it."
  exit 1
}

# need LIBRARY-OR-FILE PACKAGE...: notes the packages when the library (or file) is not there.
need() {
  local thing=$1
  shift
  case $thing in
    /*) [ -e "$thing" ] ;;
    *.so*) grep -qF "$thing" <<<"$libraries" ;;
    *) command -v "$thing" >/dev/null ;;
  esac || missing+=" $*"
}

# Installs the libraries and fonts that are missing, or tells how to. Arguments: further "need" pairs, "Xvfb:xvfb".
need_system() {
  [ "$(uname)" = Linux ] || return 0
  local libraries missing="" pair
  libraries=$(PATH=$PATH:/sbin:/usr/sbin ldconfig -p)
  need libGL.so.1 libgl1 libgl1-mesa-dri
  need libX11.so.6 libx11-6
  need libXext.so.6 libxext6
  need libXcursor.so.1 libxcursor1
  need libXi.so.6 libxi6
  need libXrandr.so.2 libxrandr2
  need libfontconfig.so.1 libfontconfig1
  # Newer releases have renamed libasound2, but not this package, which brings it.
  need libasound.so.2 libasound2-dev
  [ ! -e /etc/debian_version ] || need /usr/share/fonts/truetype/noto/NotoSans-Regular.ttf fonts-noto-core
  for pair in "$@"; do need "${pair%%:*}" "${pair#*:}"; done
  # The game runs without this library, but saves no password.
  local required=$missing
  need libsecret-1.so.0 libsecret-1-0
  [ -n "$missing" ] || return 0

  if ! command -v apt-get >/dev/null; then
    say "Missing on this system (by their Debian names):$missing"
    return 0
  fi
  local install="apt-get install -y --no-install-recommends$missing" as=""
  [ "$(id -u)" = 0 ] || as="sudo "
  if [ -z "$as" ] || sudo -n true 2>/dev/null; then
    say "Installing$missing"
    export DEBIAN_FRONTEND=noninteractive
    { ${as}apt-get update -qq && $as$install; } >"$root/artifacts/install.log" 2>&1 && return
    tail -n 5 "$root/artifacts/install.log" >&2
  fi
  if [ -z "$required" ]; then
    say "Passwords will not be saved. To change that: $as$install"
    return 0
  fi
  say "Please install what is missing, then start again:"
  say "  ${as}apt-get update && $as$install"
  exit 1
}

# build_ready FOLDER...: builds these programs into their bin/Release/ready.
build_ready() {
  local program log="$root/artifacts/build.log"
  for program in "$@"; do
    # Players choose no packages, so no audit delays their start while a package source does not answer.
    # dotnet looks for global.json in the current folder and above.
    (cd "$root" && dotnet publish "$program" -c Release -p:NuGetAudit=false -v q -nologo) >"$log" 2>&1 || { cat "$log" >&2; return 1; }
  done
}

# Starts a virtual screen that ends with this script, and uses it.
virtual_screen() {
  read -r DISPLAY < <(exec Xvfb -displayfd 1 -screen 0 1920x1080x24 -nolisten tcp 2>/dev/null)
  screen=$!
  trap 'kill $screen 2>/dev/null' EXIT
  export DISPLAY=:$DISPLAY
}
