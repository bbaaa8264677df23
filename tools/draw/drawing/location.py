from dataclasses import dataclass, field


def usual_layers():
    return {'layer1': 0, 'layer2': 6, 'layer3': 22}


@dataclass
class Location:
    """What a frame needs of a location besides its pictures. Colours are written #RRGGBB."""
    dust: str                           # the ground's light tone, near white
    clods: str                          # the ground's dark tone
    layers: dict = field(default_factory=usual_layers)      # from far to near, and how many pixels below the horizon
    sun: tuple = (412, 200)             # its place in the sky: there it stands between the game's buttons and the clock
    # The wash of light round it: radius in pixels, colour, strength. The game's stands in ParallaxLayers.json.
    sunlight: tuple = (700, '#FFE0B0', .3)
    shade: tuple = (.012, .010, .008)   # share of red, green and blue that the ground loses for each degree it falls
    shadows: float = 0                  # length of the props' shadows, as a share of their size
    shadow: str = 'race/common/shadow'       # the picture of all shadows
    puffs: str = 'race/common/dust'          # the pictures that make up a plume of dust, without their numbers
    lamps: dict = field(default_factory=dict)   # props that glow: x, y in their picture, radius in units, colour, share
