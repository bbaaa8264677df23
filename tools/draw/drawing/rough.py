"""The first pieces of a new location, made of its palette alone: enough to see whether the colours work."""
import random

from drawing import canvas, track
from drawing.shapes import ground, haze, hills
from drawing.svg import mix, piece


def rough_pieces(name, sky, layers, band, lip, face):
    """Draws all that a frame needs. A piece of the same name that is drawn later takes the place of the rough one.

    Sky from top to horizon, layers and band from far to near, face from top to bottom.
    """
    piece(f'race/{name}/sky/sky', sky)(rough_sky)
    for number, colour in enumerate(layers, 1):
        piece(f'race/{name}/layers/layer{number}', number, colour, sky[2])(rough_layer)
    piece(f'race/{name}/track/band', *band, lip)(rough_band)
    piece(f'race/{name}/track/face', *face, lip)(rough_face)
    piece(f'race/{name}/track/strip-back')(canvas.back_strip)
    piece(f'race/{name}/track/strip-front')(canvas.front_strip)


def rough_sky(colours):
    picture = canvas.sky()
    picture.cover(picture.gradient('air', *zip((0, .28, .47), colours)))
    return picture


def rough_layer(number, colour, horizon):
    picture = canvas.layer(-300, 330)
    height, swing = {1: (-70, 60), 2: (-30, 36), 3: (10, 14)}[number]
    ground(picture, hills(random.Random(number), height, swing), colour)
    if number < 3:
        haze(picture, horizon, -60, 66, .8)
        picture.cover(mix(colour, horizon, .6), 5)
    return picture


def rough_band(far, near, lip):
    picture = canvas.band()
    picture.cover(picture.gradient('ground', (0, far), (1, near)))
    picture.add(track.drift(300, 120, 2, near, .6), track.drift(740, 110, 4, far, .6),
                track.ruts(mix(near, '#4A2A5A', .2), mix(near, '#4A2A5A', .4), lip))
    picture.cover(lip, 1255)
    return picture


def rough_face(top, bottom, lip):
    picture = canvas.face()
    picture.cover(picture.gradient('earth', (0, top), (.4, mix(top, bottom, .7)), (1, bottom)))
    picture.add(track.stratum(120, 170, 1, lip, .2), track.stratum(280, 400, 5, bottom, .4))
    track.crust(picture, mix(lip, top, .35), bottom, lip)
    return picture
