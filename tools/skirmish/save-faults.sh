#!/bin/bash
# Kills a save, and fills the disk under it, at each of its file calls in turn. Afterwards the old game (round 1) or the
# new one (round 2) must load, and a save that lived must have told the truth. Needs strace.
#
# usage: save-faults.sh build/release/skirmish
set -u
skirmish=$1
work=$(mktemp -d)
trap 'rm -rf "$work"' EXIT
export TMPDIR=$work # a killed run cannot clear its scratch folder away

fresh_save() { rm -rf "$work/user" && "$skirmish" save "$work/user" 1 >/dev/null; }

# Each call that touches the save's folder, as its name and which call of that name it is.
fresh_save || exit 1
strace -y -e trace=%file,%desc -o "$work/calls" "$skirmish" save "$work/user" 2 >/dev/null
calls=$(awk -F'(' -v folder="$work/user/Save" '{ count[$1]++ } index($0, folder) { print $1, count[$1] }' "$work/calls")
[ -n "$calls" ] || exit 1

failed=0
while read -r call number; do
    for fault in signal=SIGKILL error=ENOSPC; do
        fresh_save
        told=$(strace -o /dev/null -e "inject=$call:$fault:when=$number" "$skirmish" save "$work/user" 2 2>/dev/null)
        round=$("$skirmish" load "$work/user")
        case "$fault/$told/$round" in
            signal*//[12] | error*/saved/2 | error*/tip:\ ?*/1) verdict=ok ;;
            *) verdict=FAILED failed=1 ;;
        esac
        echo "$verdict: $call $number $fault: told \"$told\", round ${round:-lost}"
    done
done <<<"$calls" 2>/dev/null
exit $failed
