"""The drawing kit: small functions that draw one picture each, as SVG. Importing this package registers them all."""
from importlib import import_module
from pathlib import Path

for module in sorted(Path(__file__).parent.glob("[a-z]*.py")):
    import_module(f"drawing.{module.stem}")
