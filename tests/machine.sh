# What the scripts at the root ask of the machine. Sourced by them, in the project's folder.
export DOTNET_CLI_TELEMETRY_OPTOUT=1 DOTNET_NOLOGO=1 DOTNET_SKIP_FIRST_TIME_EXPERIENCE=1
[ -w "${HOME:-}" ] || { mkdir -p artifacts/home && export HOME="$PWD/artifacts/home"; }

need_sdk() {
  dotnet --list-sdks 2>/dev/null | grep -q '^10\.' && return
  echo "This needs the .NET 10 SDK, which is not installed here." >&2
  exit 1
}

# Says nothing unless it fails.
build() {
  need_sdk
  mkdir -p artifacts
  dotnet build "$1" -c Release -v q --nologo >artifacts/build.log 2>&1 </dev/null && return
  grep -E '(error|fault)' artifacts/build.log | sort -u >&2 || cat artifacts/build.log >&2
  exit 1
}

# A screen in memory, OpenGL without a graphics card, a font with Japanese and Chinese. Fails when they can't be had.
need_screen() {
  [ "$(uname)" = Linux ] || { echo "A virtual screen takes Linux." >&2; return 1; }
  local missing=() library package known PATH=$PATH:/usr/sbin:/sbin
  command -v Xvfb >/dev/null || missing+=(xvfb)
  known=$(ldconfig -p 2>/dev/null)
  while read -r library package; do
    [[ $known == *"$library"* ]] || missing+=("$package")
  done <<'LIBRARIES'
libGL.so.1 libgl1
libGLX_mesa.so.0 libglx-mesa0
libEGL.so.1 libegl1
libEGL_mesa.so.0 libegl-mesa0
libX11.so.6 libx11-6
libXext.so.6 libxext6
libXi.so.6 libxi6
libXcursor.so.1 libxcursor1
libXrandr.so.2 libxrandr2
libXtst.so.6 libxtst6
libxkbcommon.so.0 libxkbcommon0
libfontconfig.so.1 libfontconfig1
LIBRARIES
  # Debian keeps it below the machine's name, Fedora in lib64, Arch in lib.
  compgen -G '/usr/lib*/dri/swrast_dri.so' >/dev/null || compgen -G '/usr/lib/*/dri/swrast_dri.so' >/dev/null ||
    missing+=(libgl1-mesa-dri)
  [ -n "$(fc-list :lang=ja 2>/dev/null)" ] || missing+=(fontconfig fonts-noto-cjk)
  [ ${#missing[@]} -eq 0 ] && return

  local as=()
  [ "$(id -u)" = 0 ] || as=(sudo -n)
  if command -v apt-get >/dev/null && "${as[@]}" true 2>/dev/null; then
    echo "Installing ${missing[*]} …" >&2
    { "${as[@]}" apt-get update -q && "${as[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -qy --no-install-recommends "${missing[@]}"; } >&2 </dev/null && return
  fi
  echo "No virtual screen here. It needs: ${missing[*]}" >&2
  return 1
}
