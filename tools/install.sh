# Installs .NET, what it needs, and the packages in $needed, or says what to install.
net=$(sed -n 's/.*"version": "\([0-9]*\.[0-9]*\).*/\1/p' global.json) sdk=dotnet-sdk-$net lacking=
has_net() { dotnet --version >/dev/null 2>&1; } # no if it is too old for global.json
has() { dpkg -s "$1" >/dev/null 2>&1; }
offers() { apt-cache show "$1" >/dev/null 2>&1; }

if command -v apt-get >/dev/null; then
    missing=$(for p in libssl3 $needed; do has "$p" || has "${p}t64" || echo "$p"; done) # newer systems have some under the second name
    has_net || has "$sdk" || missing="$missing $sdk"
    if [ -n "$missing" ] && [ "$(id -u)" = 0 ]; then apt-get update -qq || true; fi
    for p in $missing; do
        if offers "${p}t64"; then lacking="$lacking ${p}t64"
        elif [ "$p" != "$sdk" ] || offers "$p"; then lacking="$lacking $p"; fi
    done
    if [ -n "$lacking" ] && [ "$(id -u)" = 0 ]; then
        apt-get install -y -qq --no-install-recommends $lacking || exit 1
        lacking=
    fi
    if [ -n "$lacking" ]; then echo "Some packages are missing: sudo apt-get install$lacking"; fi
fi
if [[ "$lacking" != *"$sdk"* ]] && ! has_net; then
    echo "The SDK of .NET $net is missing: https://dotnet.microsoft.com/download/dotnet/$net"
    lacking=$sdk
fi
if [ -n "$lacking" ]; then exit 1; fi
