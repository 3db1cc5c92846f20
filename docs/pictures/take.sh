#!/usr/bin/env bash
# Takes the pictures of the README anew, with the shot of ./check. A change of the rules lets the skirmish go another way:
# then look for a new turn and a new click.
set -euo pipefail
cd "$(dirname "$0")/../.."

take() { build/release/shot --size 960x540 --out "docs/pictures/$1.jpg" "${@:2}"; }

take battle --battle Level_1_6_0 --settle 6
take fight --scene PlayScene --turn 36 --key Space --after 1 --wheel 3 --after 1 --right 535,330 --after 0.55
take event --scene PlayScene --turn 8 --event DragonEgg
