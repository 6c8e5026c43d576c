# Installs .NET, what it needs, and the packages in $needed, or says what to install. Two who start at once would spoil what the other makes or
# builds: they take turns. Who is killed gives up his turn, but what runs on by itself, such as the compiler, would keep it: 8>&- 9>&-.
hold() {
    if command -v flock >/dev/null; then flock $2 $1
    elif command -v perl >/dev/null; then perl -e 'open F, "<&=$ARGV[0]"; exit !flock F, @ARGV > 1 ? 6 : 2' $1 $2 # macOS
    fi
}
build() { { hold 9 || true; dotnet build "$@" -v q --nologo 8>&- 9>&-; } 9<tools/install.sh; }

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
        apt-get install -o DPkg::Lock::Timeout=600 -y -qq --no-install-recommends $lacking || exit 1
        lacking=
    fi
    if [ -n "$lacking" ]; then echo "Some packages are missing: sudo apt-get install$lacking"; fi
fi
if [[ "$lacking" != *"$sdk"* ]] && ! has_net; then
    echo "The SDK of .NET $net is missing: https://dotnet.microsoft.com/download/dotnet/$net"
    lacking=$sdk
fi
if [ -n "$lacking" ]; then exit 1; fi
