# Shared by ./play and ./check: installs what is missing and builds. Meant to be sourced from the project's folder.

DEBIAN_PACKAGES=(
    g++ cmake ninja-build ccache mold pkg-config
    libsdl2-dev libsdl2-image-dev libsdl2-ttf-dev libsdl2-mixer-dev libgl1 libegl1 libgles2 libgl1-mesa-dri
    nlohmann-json3-dev libsecret-1-dev
    libcairo2-dev libpng-dev libjpeg-dev libfreetype-dev python3 python3-fonttools fonts-noto-cjk opencc
    libfluidsynth-dev fluid-soundfont-gm libvorbis-dev
    libcurl4-openssl-dev libssl-dev openssl ca-certificates libbz2-dev zlib1g-dev libprotozero-dev libsqlite3-dev
)
NPM_PACKAGES=(@fontsource/cinzel@5.3.0 @fontsource/alegreya-sans@5.3.0 @iconify-json/game-icons@1.2.4)

fail() {
    echo "$1" >&2
    exit 1
}

# Runs a command with its output in build/setup.log, and shows the end of that only if it fails. Nobody would see a
# question, so there is no input: apt then goes on without the DVD that the system came from.
quietly() {
    "$@" </dev/null >build/setup.log 2>&1 || { tail -n 60 build/setup.log >&2; return 1; }
}

# apt waits while another program installs, but not while one fetches lists or packages.
apt_get() {
    local end=$((SECONDS + 300))
    until "${as_root[@]}" env LC_ALL=C DEBIAN_FRONTEND=noninteractive \
        apt-get -o DPkg::Lock::Timeout=300 -o DPkg::Options::=--force-confold "$@"; do
        ((SECONDS < end)) && tail -n 1 build/setup.log | grep -q 'Unable to lock directory' || return 1
        sleep 1
    done
}

install_debian_packages() {
    command -v dpkg-query >/dev/null || fail "This script knows only Debian. The packages it needs are listed in tools/setup.sh."
    local installed missing=() as_root=() hint=
    installed=$(dpkg-query -W -f '${db:Status-Status} ${Package}\n' "${DEBIAN_PACKAGES[@]}" 2>/dev/null || true)
    for package in "${DEBIAN_PACKAGES[@]}"; do
        grep -qxF "installed $package" <<<"$installed" || missing+=("$package")
    done
    command -v npm >/dev/null || missing+=(npm)
    ((${#missing[@]})) || return 0

    echo "Installing Debian packages: ${missing[*]}"
    if ((EUID != 0)); then
        sudo true || fail "Installing packages needs root. Start this once with su -c 'bash ${0##*/}', then as yourself."
        as_root=(sudo)
    fi
    # One stale source is no reason to give up.
    quietly apt_get update --error-on=any 2>/dev/null || hint=" Is this machine online?"
    quietly apt_get install -y --no-install-recommends "${missing[@]}" ||
        fail "Debian's packages could not be installed.$hint"
}

install_npm_packages() {
    local stamp=build/downloads/installed
    [[ -f $stamp && $(<$stamp) == "${NPM_PACKAGES[*]}" ]] && return 0
    echo "Fetching fonts and icons from npm"
    mkdir -p build/downloads
    quietly npm install --prefix build/downloads --no-save --ignore-scripts --no-audit --no-fund "${NPM_PACKAGES[@]}" ||
        fail "The fonts and icons could not be fetched from npm. Is this machine online?"
    echo "${NPM_PACKAGES[*]}" >$stamp
}

set_up() {
    local refused='[]#;$"\|<>'
    [[ $PWD != *["$refused"]* ]] || fail "CMake cannot build in a folder with one of $refused in its path. Please rename it: $PWD"
    mkdir -p build && [[ -w build ]] || fail "$PWD/build cannot be written. Start this once as root, then as yourself."
    # Root may build in somebody else's folder, and must leave nothing that its owner can't change.
    if ((EUID == 0)); then
        trap 'chown -R --reference=. build' EXIT
        [[ -O ~ ]] || export HOME=~root  # sudo -E keeps the caller's, and the compiler's and npm's caches lie there
    fi
    install_debian_packages
    install_npm_packages
}

# build PRESET [TARGET...]. In CI a warning is an error.
build() {
    local preset=$1
    shift
    # CMake stays with the folder that it was set up in, so one that was moved or copied begins anew.
    grep -qsxF "CMAKE_CACHEFILE_DIR:INTERNAL=$PWD/build/$preset" "build/$preset/CMakeCache.txt" || rm -rf "build/$preset"
    quietly cmake --preset "$preset" ${CI:+-DCMAKE_COMPILE_WARNING_AS_ERROR=ON} || fail "CMake could not set up the $preset build."
    quietly cmake --build "build/$preset" --target "${@:-all}" || fail "The $preset build failed; all of it is in build/setup.log."
}
