"""Draws all pictures, then composes a frame of the game from the description of a scene."""
import argparse
import importlib
import tomllib
from pathlib import Path

from draw import FRAMES, draw_pieces
from stage.camera import Camera, RideLine
from stage.effects import draw_coin, draw_dive, draw_dust, draw_spray, draw_thing
from stage.hero import Hero
from stage.stage import DEPTH, FRONT, Stage

USUAL = {       # what a scene may leave out; scenes/race-desert.toml explains the keys
    'field-of-view': 86, 'surface': '', 'scroll': [300, 900, 400], 'back-strips': [3],
    'coins': [], 'things': [], 'water': -99, 'others': [], 'bike': {'x': 0}, 'dust': {},
    'ground': [[-16, 0.3], [-9, -0.2], [-5, -0.9], [-2, -0.7], [2, 0.1], [5, 0.2], [9, 0.1], [13, 0.8], [20, 1]]}


def compose(scene):
    """Draws everything in the game's order."""
    name, ground = scene['location'], RideLine(scene['ground'])
    location = importlib.import_module(f'pieces.{name}').LOCATION
    surface = scene['surface'] and f'/{scene["surface"]}'
    hero = Hero(ground, **scene['bike'])
    stage = Stage(location, ground, Camera(hero.x, hero.y, scene['field-of-view']))

    stage.sky(f'race/{name}/sky/sky')
    for (layer, drop), scroll in zip(location.layers.items(), scene['scroll']):
        stage.layer(f'race/{name}/layers/{layer}', scroll, drop)
    stage.band(f'race/{name}/track{surface}/band')
    for start in scene['back-strips']:
        stage.strip(f'race/{name}/track/strip-back', FRONT + DEPTH, start)
    things = sorted(scene['things'], key=lambda thing: -thing.get('z', 0))
    for thing in things:
        if thing.get('z', 0) > 2:
            draw_thing(stage, **thing)
    stage.sunlight()
    stage.face(f'race/{name}/track{surface}/face')

    # From here on everything is crisp: no sunlight lies over it.
    for thing in things:
        if thing.get('z', 0) <= 2:
            draw_thing(stage, **thing)
    for coin in scene['coins']:
        draw_coin(stage, *coin)
    has_water = scene['water'] > USUAL['water']     # a new location has no pictures of it yet
    if has_water:
        stage.water_top(f'race/{name}/track/water/pool', scene['water'])
        stage.water_front(f'race/{name}/track/water/depth', scene['water'])
    for entry in scene['others']:
        other = Hero(ground, **entry)
        other.draw_shadow(stage)
        other.draw(stage)
    hero.draw_shadow(stage)
    dust = {'start': hero.rear - .25, 'length': 0 if hero.flies else 3.5} | scene['dust']
    draw_dust(stage, **dust)
    if hero.upside_down and hero.rider:
        hero.draw_swoosh(stage)
    hero.draw(stage)
    if dust['length'] and not hero.flies:
        draw_spray(stage, hero.rear)
    if has_water:
        stage.water_front(f'race/{name}/track/water/depth', scene['water'], opacity=.3)
    if hero.y < scene['water']:
        draw_dive(stage, hero, scene['water'])
    stage.strip(f'race/{name}/track/strip-front', FRONT, 2.2)
    stage.whole_view('race/screen/vignette')
    return stage


if __name__ == '__main__':
    parser = argparse.ArgumentParser(description=__doc__)
    parser.add_argument('scene', type=Path, help='for example scenes/race-desert.toml')
    scene = parser.parse_args().scene
    draw_pieces()
    compose(USUAL | tomllib.loads(scene.read_text())).render(FRAMES / f'{scene.stem}.png')
