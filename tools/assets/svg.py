"""Draws SVG with librsvg in this process: five times as fast as a program started for each picture."""
import ctypes
from math import ceil

from PIL import Image

rsvg, cairo, gobject = map(ctypes.CDLL, ("librsvg-2.so.2", "libcairo.so.2", "libgobject-2.0.so.0"))
pointer, number = ctypes.c_void_p, ctypes.c_int
for function, result, arguments in ((rsvg.rsvg_handle_new_from_data, pointer, (ctypes.c_char_p, ctypes.c_size_t, pointer)),
                                    (rsvg.rsvg_handle_render_document, number, (pointer,) * 4),
                                    (cairo.cairo_image_surface_create, pointer, (number,) * 3),
                                    (cairo.cairo_create, pointer, (pointer,)),
                                    (cairo.cairo_image_surface_get_data, pointer, (pointer,)),
                                    (cairo.cairo_surface_flush, None, (pointer,)),
                                    (cairo.cairo_destroy, None, (pointer,)),
                                    (cairo.cairo_surface_destroy, None, (pointer,)),
                                    (gobject.g_object_unref, None, (pointer,))):
    function.restype, function.argtypes = result, arguments


def draw_svg(svg, width, height):
    """The pixels of an SVG text."""
    area = (ctypes.c_double * 4)(0, 0, width, height)
    width, height = ceil(width - .001), ceil(height - .001)
    data = svg.encode()
    handle = rsvg.rsvg_handle_new_from_data(data, len(data), None)
    if not handle:
        raise ValueError("the drawing is no valid SVG")
    surface = cairo.cairo_image_surface_create(0, width, height)
    context = cairo.cairo_create(surface)
    drawn = rsvg.rsvg_handle_render_document(handle, context, area, None)
    cairo.cairo_surface_flush(surface)
    pixels = ctypes.string_at(cairo.cairo_image_surface_get_data(surface), width * height * 4)
    cairo.cairo_destroy(context)
    cairo.cairo_surface_destroy(surface)
    gobject.g_object_unref(handle)
    if not drawn:
        raise ValueError("the drawing could not be rendered")
    blue, green, red, alpha = Image.frombytes("RGBa", (width, height), pixels).split()
    return Image.merge("RGBa", (red, green, blue, alpha)).convert("RGBA")
