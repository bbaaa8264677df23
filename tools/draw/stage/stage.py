"""Lays pictures over the game's view, one upon the other, and has the view rendered."""
import math
import struct
import subprocess
from concurrent.futures import ThreadPoolExecutor
from pathlib import Path
from tempfile import TemporaryDirectory
from xml.etree import ElementTree

from draw import FRAMES, PICTURES
from stage.camera import HEIGHT, WIDTH

FRONT, DEPTH = -1.2, 12.67                      # the track's front edge (z) and how far it reaches back, in units
TRACK = [x / 10 for x in range(-240, 401)]      # where the ground is measured
SAMPLES = 4                                     # along a pixel's side


def run(*command, **more):
    return subprocess.run(command, check=True, stdout=subprocess.PIPE, **more).stdout


def compile_renderer():
    source, program = Path(__file__).with_name('render.cpp'), FRAMES / 'render'
    if not program.exists() or program.stat().st_mtime < source.stat().st_mtime:
        program.parent.mkdir(parents=True, exist_ok=True)
        run('g++', '-std=c++20', '-O2', source, '-o', program)
    return program


def rgba(colour, opacity):
    return *(int(colour[i:i + 2], 16) / 255 for i in (1, 3, 5)), opacity


class Stage:
    def __init__(self, location, ground, camera):
        self.location, self.ground, self.camera = location, ground, camera
        self.textures = {}
        self.grids = []

    def box(self, piece):
        """Left, top, width and height of a picture."""
        return [float(n) for n in ElementTree.parse(PICTURES / f'{piece}.svg').getroot().get('viewBox').split()]

    def lay(self, piece, where, across=(0, 1), down=(0, 1), zoom=2, colour='#FFFFFF', opacity=1, shade=None,
            adds_light=0, repeats=0):
        """Lays a picture over the view.

        `where` tells how the camera sees a place in the picture, from 0 to 1 across and from 0 to 1 down. `across` and
        `down` are the places to ask for. `zoom` is how many pixels the picture gets for each of its units. `shade`
        replaces colour and opacity by a tint for each place across.
        """
        texture = self.textures.setdefault((piece, zoom), len(self.textures))
        grid = [f'grid {texture} {adds_light} {repeats} {len(across)} {len(down)}']
        for u in across:
            tint = shade(u) if shade else rgba(colour, opacity)
            for v in down:
                grid.append(' '.join(f'{value:.7g}' for value in (*where(u, v), u, v, *tint)))
        self.grids.append('\n'.join(grid))

    def see_through(self, opacity, draw):
        """Draws something half transparent: what is behind it shows through, its own parts don't."""
        self.grids.append(f'group {opacity}')
        draw(self)
        self.grids.append('group 1')

    # On the screen

    def whole_view(self, piece):
        self.lay(piece, lambda u, v: (u * WIDTH, v * HEIGHT, 1), zoom=1.5)

    def sky(self, piece):
        self.lay(piece, lambda u, v: self.camera.in_sky(u * WIDTH, v * HEIGHT), zoom=1.5)

    def layer(self, piece, scroll, drop):
        """A parallax layer, moved left and down by these pixels. It rolls with the horizon and repeats across."""
        _, top, width, height = self.box(piece)
        start = -900 - scroll % width
        self.lay(piece, lambda u, v: self.camera.on_horizon(start + u * width, top + drop + v * height),
                 across=(0, 1, 2), zoom=1.5, repeats=1)

    def sunlight(self):
        """A wash of light round the sun, over everything laid so far."""
        (x, y, _), (radius, colour, opacity) = self.camera.in_sky(*self.location.sun), self.location.sunlight
        self.lay('race/screen/sunlight', lambda u, v: (x + radius * (2 * u - 1), y + radius * (2 * v - 1), 1), zoom=1,
                 colour=colour, opacity=opacity, adds_light=1)

    # Along the track

    def band(self, piece):
        """The ride surface, darker where it falls to the right: away from the sun."""
        way, places = 0, {0: TRACK[0]}      # how far along the surface, in pictures: x
        for a, b in zip(TRACK, TRACK[1:]):
            way += math.hypot(b - a, self.ground(b) - self.ground(a)) / 10
            places[way] = b

        def where(u, v):
            return self.camera.see(places[u], self.ground(places[u]), FRONT + DEPTH * (1 - v))

        def shade(u):
            fall = max(0, -self.ground.angle(places[u]))
            return *(max(.7, 1 - loss * fall) for loss in self.location.shade), 1

        self.lay(piece, where, across=places, down=[1 - (i / 8) ** 1.5 for i in range(9)], shade=shade, repeats=1)

    def face(self, piece):
        self.lay(piece, lambda u, v: self.camera.see(10 * u, self.ground(10 * u) - 15 * v, FRONT),
                 across=[x / 10 for x in TRACK], repeats=1)

    def strip(self, piece, z, start):
        """Low things along an edge of the track."""
        _, top, width, height = (value / 100 for value in self.box(piece))

        def where(u, v):
            x = u * width - start
            return self.camera.see(x, self.ground(x) - top - v * height, z)

        self.lay(piece, where, across=[(x + start) / width for x in TRACK], repeats=1)

    def water_top(self, piece, level):
        """The surface of the water that fills every dip up to this level."""
        self.lay(piece, lambda u, v: self.camera.see(10 * u, level, FRONT + DEPTH * (1 - v)),
                 across=[x / 10 for x in TRACK], down=[1 - (i / 8) ** 1.5 for i in range(9)],
                 shade=lambda u: (1, 1, 1, self.ground(10 * u) < level), repeats=1)

    def water_front(self, piece, level, opacity=1):
        """That water at the front edge, where it hides the light lip of the track."""
        def where(u, v):
            return self.camera.see(10 * u, max(level - 6 * v, self.ground(10 * u) - .1), FRONT)

        self.lay(piece, where, across=[x / 10 for x in TRACK], down=[i / 24 for i in range(25)],
                 opacity=opacity, repeats=1)

    def shadow(self, x, z, reach, opacity=1):
        """A soft shadow on the ground under something."""
        slope = math.radians(self.ground.angle(x))

        def where(u, v):
            along = reach * (2 * u - 1)
            return self.camera.see(x + along * math.cos(slope), self.ground(x) + .02 + along * math.sin(slope),
                                   z + .4 * reach * (1 - 2 * v))

        self.lay(self.location.shadow, where, zoom=1, opacity=opacity)

    def long_shadow(self, x, z, length):
        """A shadow on the ground that points away from the sun and widens."""
        def where(u, v):
            along = length * (u - .25) / .75
            foot = x - .1 + along
            return self.camera.see(foot, self.ground(foot) + .02, z - .25 * along + .1 * (length + along) * (1 - 2 * v))

        self.lay(self.location.shadow, where, across=[.25 + .75 * i / 8 for i in range(9)], zoom=1, opacity=.85)

    # In the world

    def sprite(self, piece, x, y, z=0, turn=0, size=1, width=1, zoom=3, **more):
        """A flat picture with its origin at x, y, z. Turn: degrees, anticlockwise. Width squeezes it; -1 mirrors it."""
        left, top, across, down = (value * size / 100 for value in self.box(piece))
        cos, sin = math.cos(math.radians(turn)), math.sin(math.radians(turn))

        def where(u, v):
            right, up = (left + across * u) * width, -top - down * v
            return self.camera.see(x + right * cos - up * sin, y + right * sin + up * cos, z)

        self.lay(piece, where, zoom=zoom, **more)

    def render(self, file):
        with TemporaryDirectory() as folder, ThreadPoolExecutor() as pool:
            def rasterise(number, piece, zoom):
                png = run('rsvg-convert', '-z', str(zoom), PICTURES / f'{piece}.svg')
                run('convert', 'png:-', '-depth', '8', f'rgba:{folder}/{number}', input=png)
                width, height = struct.unpack('>II', png[16:24])
                return f'texture {width} {height} {number}'

            compiled = pool.submit(compile_renderer)
            textures = [pool.submit(rasterise, number, *texture) for number, texture in enumerate(self.textures)]
            view = [f'size {WIDTH} {HEIGHT} {SAMPLES}', *(texture.result() for texture in textures), *self.grids]
            file.parent.mkdir(parents=True, exist_ok=True)
            run('convert', 'ppm:-', file, input=run(compiled.result(), input='\n'.join(view).encode(), cwd=folder))
