#!/usr/bin/env python3
"""Turns assets/ into what the game loads, in the folder given."""
