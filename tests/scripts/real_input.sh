#!/usr/bin/env bash
# real_input.sh WxH DENSITY [SWITCHES]   uses the system's own pointer and keyboard: clicks, resizes the window, types and pastes
source "$(dirname "$0")/../../tools/setup.sh"
need xdotool:xdotool xprop:x11-utils
name=input_$1_x$2

# The game prints a line each time it is ready for the next step.
script="wait Drawing
text Text/Pressed
expect Text/Pressed 400, 200
shot $root/build/pictures/$name.png
text Text/Pressed
expect Text/Pressed -400, -260
text Text/Pressed
expect Text/Typed seasea
shot $root/build/pictures/${name}_resized.png"

# click WIDTH HEIGHT X Y   a point in canvas units, in a window of that many pixels
click() {
  local thousandths=$(($1 * 640 < $2 * 1136 ? $1 * 1000 / 1136 : $2 * 1000 / 640))
  xdotool mousemove --window "$window" $(($1 / 2 + $3 * thousandths / 1000)) $(($2 / 2 - $4 * thousandths / 1000)) click 1
}

SDL_VIDEO_X11_SCALING_FACTOR=$2 "$root/play" --scene Drawing --size "$1" --script <(echo "$script") "${@:3}" | {
  read -r
  window=$(xdotool search --onlyvisible --class Solumea)
  [[ $(xprop -id "$window" _NET_WM_BYPASS_COMPOSITOR) != *" = 1" ]]     # or KDE would switch off the effects of the whole desktop
  click $((${1%x*} * $2)) $((${1#*x} * $2)) 400 200
  read -r
  xdotool windowsize --sync "$window" 1500 500
  click 1500 500 -400 -260
  read -r
  xdotool windowfocus --sync "$window" key x ctrl+a s e a t BackSpace ctrl+a ctrl+x ctrl+v ctrl+v
}
