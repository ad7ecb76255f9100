#!/bin/sh
# Draws the demo site's films anew: each with a colour, a number, a running clock and a tone of its own.
# Needs ffmpeg; the films themselves are kept beside this file.
cd "$(dirname "$0")" || exit 1

film() { # name, number, colour, size, seconds, tone in Hz (0: no sound), frames a second, kbit/s of sound
  width=${4%x*} height=${4#*x}
  font=fontfile=/usr/share/fonts/truetype/dejavu/DejaVuSans-Bold.ttf:fontcolor=white
  picture="drawtext=$font:text=$2:fontsize=240:x=(w-tw)/2:y=(h-th)/2-60"
  picture="$picture,drawtext=$font:text='%{pts\:flt}':fontsize=48:x=(w-tw)/2:y=h/2+110"
  picture="$picture,drawtext=$font:text=●:fontsize=60:x=mod(t*$width/4\,$width):y=h/2+180"
  if [ "$6" = 0 ]; then sound="-an"; else sound="-f lavfi -i sine=$6:r=11025:d=$5,volume=0.3 -c:a aac -b:a $8k"; fi
  # shellcheck disable=SC2086
  ffmpeg -v error -y -f lavfi -i "color=$3:s=$4:r=$7:d=$5" $sound \
    -vf "$picture" -c:v libx264 -preset veryslow -crf 30 -pix_fmt yuv420p -g 100 -movflags +faststart "$1.mp4"
}

film film1 1 0x8c2f39 540x960 10 262 20 16
film film2 2 0x2f6690 540x960 10 294 20 16
film film3 3 0x3a7d44 540x960 10 330 20 16
film film4 4 0x6a4c93 960x540 10 349 20 16
film film5 5 0xb5651d 540x960 10 392 20 16
film film6 6 0x1b4965 540x960 10 440 20 16
film long 7 0x444444 540x960 110 494 4 8
film silent 8 0x9b2226 540x960 10 0 20 16
