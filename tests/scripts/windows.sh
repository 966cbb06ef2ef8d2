#!/usr/bin/env bash
# windows.sh   publishes the Windows program and plays with it under Wine: a first start, a second that finds the account,
# starts while another program has a save open, and the window on the screens of laptops
source "$(dirname "$0")/../../tools/setup.sh"
cd "$root"
need wine:wine xdotool:xdotool xwininfo:x11-utils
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

# On a laptop's screen the whole window shows, and the game goes on while its title bar is held. 144 dots per inch are 150 %.
see() { timeout 60 sh -c "until grep -qs '$1' '$log'; do sleep 0.1; done"; }
for laptop in '1366 768 144' '1920 1080 168'; do
  read -r width height dots <<<"$laptop"
  log=$home/$dots.log
  wine reg add 'HKCU\Control Panel\Desktop' /v LogPixels /t REG_DWORD /d "$dots" /f
  wine explorer "/desktop=shell,${width}x$height" "$home/Solumea.exe" --scene Drawing --log info &>"$log" &
  see 'The first frame is done'
  read -rd '' x y w h < <(xwininfo -name ソリュメア | awk '/Absolute|Width|Height/ { print $NF }') || true
  echo "A window of ${w}x$h at $x, $y on a screen of ${width}x$height"
  ((w > 0 && x >= 0 && y >= 0 && x + w <= width && y + h <= height))
  xdotool mousemove $((x + w / 2)) $((y + 10)) mousedown 1
  see 'server: /home'
  xdotool mouseup 1
  wineserver --kill
done
