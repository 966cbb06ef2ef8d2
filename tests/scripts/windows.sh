#!/usr/bin/env bash
# windows.sh   publishes the Windows program and plays with it under Wine: a first start, and a second that finds the account
source "$(dirname "$0")/../../tools/setup.sh"
cd "$root"
need wine:wine
has_screen || start_virtual_screen

# Such letters and blanks are in many players' paths. Whatever Wine writes stays in here too.
home="$(mktemp -d)/はなこ の ゲーム"
mkdir "$home"
export WINEPREFIX=$home/wine WINEARCH=win64 WINEDEBUG=-all
trap 'wineserver -k || true; rm -rf "${home%/*}"' EXIT
(take_turn && dotnet publish src/Desktop --runtime win-x64 --output "$home" 9>&-)

export HOME=$home LC_ALL=C.UTF-8
export DOTNET_EnableWriteXorExecute=0    # Wine 8 can't map memory twice
WINEDLLOVERRIDES='mscoree,mshtml,winemenubuilder.exe=' wineboot --init    # otherwise it offers to install more

for script in road_1_new_player road_2_known_player; do
  sed 's|build/pictures/|&windows_|' "tests/scripts/$script.txt" >"$home/$script.txt"
  wine "$home/Solumea.exe" --script "$home/$script.txt" --data "$home/data"
done
