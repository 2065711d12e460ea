"""Collects the files that the painters make; generate.py writes them, or compares them with those that are there."""
from pathlib import Path

DATA = Path(__file__).resolve().parents[2]
made = {}  # text by path


def put(file, text):
    made[file] = text
