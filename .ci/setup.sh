# Sourced by play and test: installs what a bare Debian or Ubuntu lacks beside the .NET SDK,
# or says in one line what it could not install. Other systems are only told what is missing.

export DOTNET_NOLOGO=1 DOTNET_CLI_TELEMETRY_OPTOUT=1 DOTNET_CLI_UI_LANGUAGE=en
export HOME="${HOME:-/tmp}"
PATH=$PATH:/usr/sbin:/sbin

# Prints the packages whose library, program or file is missing. Arguments come in pairs: what to look for, its package.
missing() {
    while [ $# -gt 0 ]; do
        [ -e "$1" ] || command -v "$1" || ldconfig -p | grep -F "$1" || echo "missing $2"
        shift 2
    done | sed -n 's/^missing //p' | sort -u | tr '\n' ' '
}

install() {
    local lacking log as_root=()
    lacking=$(missing "$@")
    [ -z "$lacking" ] && return
    if ! command -v apt-get >/dev/null; then
        echo "Please install what these Debian packages hold: $lacking" >&2
        return 1
    fi
    if [ "$(id -u)" != 0 ]; then
        as_root=(sudo)
        [ -t 0 ] || as_root=(sudo -n)
    fi
    echo "Installing $lacking"
    log=$(
        export DEBIAN_FRONTEND=noninteractive
        "${as_root[@]}" apt-get update -qq </dev/null 2>&1
        # The letters of all languages come with a package that has its version in its name.
        icu=$(apt-cache search --names-only '^libicu[0-9]+$' | cut -d' ' -f1 | sort -V | tail -1)
        "${as_root[@]}" apt-get install -qq -y --no-install-recommends -o DPkg::Lock::Timeout=120 \
            ${lacking/libicu/${icu:-libicu-dev}} </dev/null 2>&1
    )
    lacking=$(missing "$@")
    [ -z "$lacking" ] && return
    echo "Could not install $lacking- please install by hand. ($(tail -1 <<<"$log"))" >&2
    return 1
}

if [ "$(uname)" = Linux ]; then
    # Without libicu even "dotnet --version" fails, so this comes first.
    install libicuuc.so libicu libssl.so.3 openssl /etc/ssl/certs/ca-certificates.crt ca-certificates \
        libX11.so.6 libx11-6 libGL.so.1 libgl1 libXrandr.so.2 libxrandr2 libXinerama.so.1 libxinerama1 \
        libXi.so.6 libxi6 libXcursor.so.1 libxcursor1 "$@" || exit 1
fi
if ! command -v dotnet >/dev/null; then
    echo "The .NET 10 SDK is missing: https://dotnet.microsoft.com/download" >&2
    exit 1
fi
