#!/usr/bin/env bash
# message.sh   starts the game wrongly and without a terminal: a box says what is wrong, and Enter closes it
source "$(dirname "$0")/../../tools/setup.sh"
need xdotool:xdotool
build_program    # now, since it may have to wait for another build, and the box has only a minute
build_content

"$root/play" --size 0 </dev/null 2> >(cat >&2) &
timeout 60 xdotool search --sync --onlyvisible --name . >/dev/null
xdotool key Return
status=0
wait $! || status=$?
((status == 2))
