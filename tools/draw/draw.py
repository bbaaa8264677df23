"""Draws the game's pictures as SVG into assets/pictures."""
import argparse
import importlib
from pathlib import Path

from drawing.svg import PIECES

HERE = Path(__file__).parent
PICTURES = HERE.parents[1] / 'assets/pictures'
FRAMES = HERE.parents[1] / 'build/frames'


def draw_pieces(start=''):
    """Draws the pieces whose names start like this."""
    for file in sorted((HERE / 'pieces').glob('*.py')):
        importlib.import_module(f'pieces.{file.stem}')
    for name, svg in PIECES.items():
        if name.startswith(start):
            path, text = PICTURES / f'{name}.svg', svg()
            path.parent.mkdir(parents=True, exist_ok=True)
            if not path.exists() or path.read_text() != text:
                path.write_text(text)


if __name__ == '__main__':
    parser = argparse.ArgumentParser(description=__doc__)
    parser.add_argument('start', nargs='?', default='', help='draw only pieces whose names start like this')
    draw_pieces(parser.parse_args().start)
