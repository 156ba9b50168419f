"""The flags of alliances. An emblem is laid over the middle of the cloth, which therefore stays calm."""
from .paint import INK, Picture, gradient, recipe, shade

# The cloth from its upper left corner round, by the cut of its lower end.
CUTS = {
    "point": "M24 16 H104 V96 L64 122 L24 96Z",
    "swallow": "M24 16 H104 V121 L64 100 L24 121Z",
    "round": "M24 16 H104 V84 C104 108 84 121 64 121 C44 121 24 108 24 84Z",
    "teeth": "M24 16 H104 V119 L90 104 L77 120 L64 104 L51 120 L38 104 L24 119Z",
    "steps": "M24 16 H104 V118 H84 V104 H74 V121 H54 V104 H44 V118 H24Z",
}
# What is painted on it in the second colour.
FIELDS = {
    "plain": "",
    "half": "M64 0 H128 V128 H64Z",
    "pale": "M47 0 H81 V128 H47Z",
    "bend": "M4 14 L30 0 L124 108 L98 124Z",
    "quarters": "M64 0 H128 V61 H0 V128 H64Z",
    "chevron": "M0 104 L64 52 L128 104 V132 L64 80 L0 132Z",
    "bars": "M0 26 H128 V36 H0Z M0 86 H128 V96 H0Z",
}


@recipe
def flag(colour="#a83236", second="#6e1d24", cut="point", field="plain"):
    """A flag that hangs from a bar. cut: point swallow round teeth steps. field: plain half pale bend quarters chevron bars."""
    cloth = CUTS[cut]
    folds = "".join(f'<path d="M{x} 16 q4 50 0 108 h7 q4 -56 0 -108Z" fill="#000" opacity=".09"/>' for x in (36, 84))
    knobs = "".join(f'<circle cx="{x}" cy="14" r="7" fill="url(#gold)" stroke="{INK}" stroke-width="2.4"/>' for x in (13, 115))
    return Picture(128, 128, (
        f'<defs>{gradient("cloth", (shade(colour, 1.18), shade(colour, .72)))}<clipPath id="cut"><path d="{cloth}"/></clipPath></defs>'
        f'<path d="{cloth}" fill="url(#cloth)" stroke="{INK}" stroke-width="8" stroke-linejoin="round"/>'
        f'<g clip-path="url(#cut)"><path d="{FIELDS[field]}" fill="{second}"/>{folds}'
        f'<rect width="128" height="27" fill="#000" opacity=".2"/></g>'
        f'<path d="{cloth}" fill="none" stroke="#e9bd57" stroke-width="3.4" stroke-linejoin="round"/>'
        f'<rect x="13" y="9" width="102" height="10" rx="4" fill="url(#gold)" stroke="{INK}" stroke-width="2.4"/>{knobs}'))
