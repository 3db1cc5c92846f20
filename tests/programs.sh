#!/usr/bin/env bash
# Runs the real programs as a player does, in an empty home folder, until they are asked to quit: they must end well and
# say nothing amiss.
set -euo pipefail
programs=$1
home=$(mktemp -d)
trap 'kill $(jobs -p) 2>/dev/null || true; rm -rf "$home"' EXIT

fail() {
    echo "$1" >&2
    cat "$home"/*.log >&2
    exit 1
}

# until SECONDS COMMAND...
until_so() {
    local tries=$(($1 * 10))
    shift
    until "$@" 2>/dev/null; do
        ((tries-- > 0)) || return 1
        sleep 0.1
    done
}

# The menu's music is the last thing that starts.
play=(env -u DISPLAY -u WAYLAND_DISPLAY HOME="$home" XDG_DATA_HOME="$home" SDL_VIDEODRIVER=offscreen
    SDL_AUDIODRIVER=dummy "$programs/hexcrown")
"${play[@]}" 2>"$home/game.log" &
game=$!
until_so 60 test -d "$home/Hexcrown/Map/B" || fail "hexcrown has not started."
sleep 6
second=$(timeout 60 "${play[@]}" 2>&1) && fail "hexcrown runs twice on the same files."
[[ $second == "Hexcrown is already running."* ]] || fail "A second hexcrown does not say why it ends: $second"
kill "$game" && wait "$game" || fail "hexcrown has not ended well."
[[ $(<"$home/game.log") == CopyMap ]] || fail "hexcrown has complained."  # a first start notes no more than that

# Only the console looks for a service without an address. At this port there is none, which it tells the log.
echo 'port = 1' >"$home/Hexcrown/service.txt"
"${play[@]}" --console 2>"$home/console.log" &
console=$!
until_so 60 grep -qx 'connnect error' "$home/console.log" || fail "The console has not started."
kill "$console" && wait "$console" || fail "The console has not ended well."
[[ $(wc -l <"$home/console.log") == 3 ]] || fail "The console has complained."

# It gives nothing to strangers, and says so.
answers() {
    local port reply
    port=$(grep -o '[0-9]*$' "$home/service.log") && exec 3<>"/dev/tcp/localhost/$port" || return 1
    printf 'GET /nothing HTTP/1.1\r\nHost: localhost\r\n\r\n' >&3
    read -r -t 5 reply <&3
    [[ $reply == HTTP/1.1\ 403* ]]
}

mkdir "$home/service"
echo 'port = 0' >"$home/service/service.txt"
"$programs/server" "$home/service" 2>"$home/service.log" &
until_so 30 test -s "$home/service.log" || fail "The server has not started."
(answers) || fail "The server gives no answer."
