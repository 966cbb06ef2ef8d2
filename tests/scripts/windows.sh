#!/usr/bin/env bash
# windows.sh   publishes the Windows program and plays with it under Wine: a first start, a second that finds the account,
# and starts while another program has a save open
source "$(dirname "$0")/../../tools/setup.sh"
cd "$root"
need wine:wine
has_screen || start_virtual_screen

# Such letters and blanks are in many players' paths. Whatever Wine writes stays in here too.
home="$(mktemp -d)/はなこ の ゲーム"
mkdir "$home"
export WINEPREFIX=$home/wine WINEARCH=win64 WINEDEBUG=-all
trap 'wineserver -k || true; rm -rf "${home%/*}"' EXIT
build_everything
(take_turn && dotnet publish src/Desktop --runtime win-x64 --output "$home" 9>&-)

export HOME=$home LC_ALL=C.UTF-8
export DOTNET_EnableWriteXorExecute=0    # Wine 8 can't map memory twice
WINEDLLOVERRIDES='mscoree,mshtml,winemenubuilder.exe=' wineboot --init    # otherwise it offers to install more

# Beside it runs what opens each new file for a moment, as virus scanners do.
export DOTNET_STARTUP_HOOKS=Z:$root/build/bin/Engine.Tests/release/Engine.Tests.dll
mkdir "$home/data"
for script in road_1_new_player road_2_known_player; do
  sed 's|build/pictures/|&windows_|' "tests/scripts/$script.txt" >"$home/$script.txt"
  wine "$home/Solumea.exe" --script "$home/$script.txt" --data "$home/data" 2>&1 | tee -a "$home/log"
done
unset DOTNET_STARTUP_HOOKS
grep --quiet Scanned "$home/log"
[[ $(<"$home/log") != *'another process'* ]]

# A backup that has a save open: cmd keeps what it redirects to for itself as long as the game runs.
cd "$home"
start_beside() { wine cmd /c "Solumea.exe --headless --seconds 1 --data data $1" 2>&1; }
for save in server.db preferences.json; do
  (start_beside ">>data\\$save" || true) | grep "$save.*Close that program"
done
start_beside '<data\server.db.bak >>data\preferences.json.bak'
[[ $(ls data) != *broken* ]]
