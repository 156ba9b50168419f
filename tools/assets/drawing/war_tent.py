"""An alliance's tent in its camp."""
from .icons import icon as picture
from .paint import INK, gradient, recipe, shade, stops
from .places import GOLD, HEIGHT, WIDTH, glow, lantern, place
from .scenery import valley


@recipe
def war_tent():
    """An alliance's tent in its camp: striped cloth, a table with a map, arms, and the camp before its door."""
    red, cream, count = "#7e2f2c", "#a5694a", 10
    stripe, rim = WIDTH / count, 168
    svg = ("<defs>" + glow("lamplight", "#ffcf70", .75) + gradient("earth", ("#7a5238", "#4a2f22"))
           + f'<linearGradient id="fold">{stops((0, "#000", .3), (.3, "#000", 0), (.6, "#fff", .09), (1, "#000", .26))}</linearGradient>'
           + f'<linearGradient id="dim" x1="0" y1="0" x2="0" y2="1">{stops((0, "#1a0c10", 0), (.3, "#1a0c10", .34), (.75, "#1a0c10", .34), (1, "#1a0c10", 0))}</linearGradient></defs>')
    for i in range(count):
        svg += "".join(f'<rect x="{i * stripe}" width="{stripe + .5}" height="{HEIGHT}" fill="{fill}"/>' for fill in ((red, cream)[i % 2], "url(#fold)"))
    # The roof runs together above the screen, and ends in a hem of gold.
    for i in range(-2, count + 2):
        left, right = i * stripe, (i + 1) * stripe
        top = lambda x: 320 + (x - 320) * .3
        colour = ("#c2473b", "#f3dcae")[i % 2]
        svg += f'<path d="M{top(left):.0f} 0 L{left} {rim} Q{(left + right) / 2} {rim + 44} {right} {rim} L{top(right):.0f} 0Z" fill="{colour}" stroke="{shade(colour, .55)}" stroke-width="2"/>'
        svg += f'<path d="M{left} {rim} Q{(left + right) / 2} {rim + 44} {right} {rim}" fill="none" stroke="{GOLD}" stroke-width="5"/><circle cx="{left}" cy="{rim + 4}" r="7" fill="{GOLD}" stroke="{INK}" stroke-width="2"/>'
    svg += f'<rect width="{WIDTH}" height="{rim}" fill="url(#dim)" opacity=".4"/>'
    # The door, and the camp outside.
    floor, door = HEIGHT - 120, (160, 480)
    view = valley("day", 320, 330, of="castle", castle=.62, trees=8, around="camps", cut=.3).svg
    svg += (f'<clipPath id="door"><path d="M{door[0]} {floor} V{HEIGHT - 330} Q320 {HEIGHT - 470} {door[1]} {HEIGHT - 330} V{floor}Z"/></clipPath>'
            f'<g clip-path="url(#door)"><g transform="translate({door[0]} {floor - 320})">{view}</g></g>')
    svg += f'<rect y="{floor}" width="{WIDTH}" height="{HEIGHT - floor}" fill="url(#earth)"/>'
    for way in (1, -1):
        x = lambda k: 320 + way * k
        svg += (f'<path d="M{x(30)} {HEIGHT - 446} Q{x(150)} {HEIGHT - 360} {x(166)} {floor - 110} L{x(200)} {floor - 96} L{x(186)} {floor + 8} H{x(240)} Q{x(250)} {HEIGHT - 380} {x(30)} {HEIGHT - 446}Z" '
                f'fill="#c2473b" stroke="{INK}" stroke-width="3"/><path d="M{x(166)} {floor - 112} L{x(204)} {floor - 98}" stroke="{GOLD}" stroke-width="9" stroke-linecap="round"/>')
    svg += lantern(64, 196, 40) + lantern(576, 196, 40)
    svg += picture(":shield", 20, floor - 118, 120) + picture(":spears", 500, floor - 150, 140)
    # The table.
    svg += (f'<ellipse cx="320" cy="{floor + 84}" rx="230" ry="26" fill="#000" opacity=".35"/>'
            f'<path d="M120 {floor + 10} H520 L552 {floor + 58} H88Z" fill="#b67a45" stroke="{INK}" stroke-width="3"/><path d="M88 {floor + 58} H552 V{floor + 74} H88Z" fill="#7c4c28" stroke="{INK}" stroke-width="3"/>'
            f'<path d="M176 {floor + 16} H462 L478 {floor + 52} H158Z" fill="#f6e3b8" stroke="#a8804a" stroke-width="2"/>')
    svg += picture(":triangular-flag", 210, floor - 26, 56) + picture(":helmet", 470, floor - 34, 74) + picture(":castle", 300, floor - 20, 56)
    return place(svg)
