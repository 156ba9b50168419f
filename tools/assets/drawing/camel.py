"""The camel that walks along the loading bar."""
from math import pi, sin

from .clay import outline
from .paint import INK, Picture, recipe, shade
from .wardrobe import lit


def shape(colour, points, size=24):
    """points: "x,y x,y! ...", as in art/wardrobe.art."""
    return lit(outline([(*map(float, p.rstrip("!").split(",")), p.endswith("!")) for p in points.split()]), colour, size=size)


@recipe
def camel(step=1, size=160, coat="#e0ac64", blanket="#b8322f"):
    """A laden camel that walks to the right, in one of eight steps."""
    phase = 2 * pi * (step - 1) / 8
    dark, trim = shade(coat, .76), "#f2c14e"

    def leg(x, offset, colour):
        """From the hip over the knee to the foot, which lifts on its way forward."""
        swing, lift = sin(phase + offset), max(0, sin(phase + offset + pi / 2))
        foot_x, foot_y = x + 18 * swing, 154 - 9 * lift
        knee_x, knee_y = x + 9 * swing + 5 * lift, 124 - 3 * lift
        return (shape(colour, f"{x},88,21 {x + 3 * swing:.1f},104,15 {knee_x:.1f},{knee_y:.1f},11 {foot_x:.1f},{foot_y - 8:.1f},8 {foot_x:.1f},{foot_y - 4:.1f},8", 12)
                + shape(shade(colour, .7), f"{foot_x - 6:.1f},{foot_y - 4:.1f} {foot_x + 3:.1f},{foot_y - 6:.1f} {foot_x + 10:.1f},{foot_y + 3:.1f}! {foot_x - 7:.1f},{foot_y + 3:.1f}!", 8))

    bob, nod = 2 * sin(2 * phase), 3 * sin(2 * phase + 1)
    body = (leg(72, pi, dark) + leg(108, pi / 2, dark) + shape(dark, "52,74,4 42,86,4 40,100,5 38,108,9", 8)
            + f'<g transform="rotate({nod:.1f} 118 74)">' + shape(coat, "104,74 118,72 126,58 128,40 136,30 148,28 160,36 162,44 154,48 144,48 144,64 138,86 122,100 106,98")
            + shape(coat, "134,32! 132,18! 142,28", 8) + shape(shade(coat, 1.3), "150,36 160,37 162,44 154,48 147,46", 8)
            + f'<circle cx="145" cy="37" r="2.6" fill="{INK}"/><circle cx="144.300" cy="36.200" r=".9" fill="#fff"/>' + shape(blanket, "141,48,4 152,48,4 160,47,3", 5) + shape(trim, "139,54,7", 7) + "</g>"
            + leg(62, 0, coat) + leg(118, 3 * pi / 2, coat)
            + shape(coat, "50,84 52,66 64,56 70,40 80,38 88,54 96,54 102,38 112,38 118,56 128,68 128,86 116,100 90,104 62,100")
            + shape(blanket, "76,56! 90,58 106,56! 112,90! 92,96 70,90!") + shape(trim, "71,87,6 92,92,6 111,87,6", 6)
            + shape("#4f86c0", "72,62,18 92,59,18 110,63,16", 16) + shape(trim, "82,51,4 83,69,4", 4) + shape(trim, "100,51,4 99,69,4", 4))
    return Picture(size, size, f'<g transform="scale({size / 170:g})"><g filter="url(#inked)" transform="translate(0,{bob:.1f})">{body}</g></g>')
