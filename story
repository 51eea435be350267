#!/usr/bin/env bash
# ./story                 checks the story in assets/story/ and plays it: names every mistake with its place
# ./story --report        also writes the long report, here and into the day's diagnostics file
# ./story --export DIR    also writes the story as JSON files into DIR, for other tools
# ./story --achievements  writes the achievements as a table with commas
set -euo pipefail
home=$(cd "$(dirname "$0")" && pwd)

if [ "${1:-}" = --help ]; then
    sed -n '2,/^[^#]/s/^# //p' "$0"
    exit
fi
cd "$home" # mistakes are told with their paths from here
# Paths are given as seen from where the command was called.
if [ "${1:-}" = --export ] && [ -n "${2:-}" ]; then
    set -- --export "$(cd "$OLDPWD" && realpath -m "$2")"
fi
tools/build release velmarch_story
exec build/release/velmarch_story "$@"
