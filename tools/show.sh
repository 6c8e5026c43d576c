#!/usr/bin/env bash
# Draws templates as pictures and finds what is wrong with them: tools/show.sh ui/Button, tools/show.sh check. More in tools/Show/Program.cs.
cd "$(dirname "$0")/.." || exit 1
dotnet build tools/Show -v q --nologo | grep -E ' error ' | sort -u
show=(dotnet tools/Show/bin/Debug/net10.0/Show.dll "$@")
if [ "$1" = check ] || [ -n "$DISPLAY$WAYLAND_DISPLAY" ]; then exec "${show[@]}"; fi
exec xvfb-run -a -s '-screen 0 3840x2160x24 -noreset' "${show[@]}"
