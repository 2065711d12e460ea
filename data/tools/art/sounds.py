"""Sounds and music, made from plain waves: short effects, and loops of chords, a bass, a tune and light drums."""
import math
import pathlib
import random
import struct
import subprocess
import tempfile
import wave

RATE = 32000


class Track:
    """Mono samples into which notes are mixed. A loop wraps what rings past its end back to its start."""

    def __init__(self, seconds, loop=False):
        self.samples = [0.0] * int(seconds * RATE)
        self.loop = loop

    def mix(self, at, samples, volume=1.0):
        start, size = int(at * RATE), len(self.samples)
        for i, value in enumerate(samples, start):
            if i >= size:
                if not self.loop:
                    return
                i %= size
            self.samples[i] += value * volume

    def echo(self, delay, share):
        shift = int(delay * RATE)
        size = len(self.samples)
        for i in range(0 if self.loop else shift, size):
            self.samples[i] += self.samples[(i - shift) % size] * share

    def write(self, file, peak=0.8):
        loudest = max(map(abs, self.samples)) or 1
        frames = b"".join(struct.pack("<h", int(value / loudest * peak * 32767)) for value in self.samples)
        file = pathlib.Path(file)
        file.parent.mkdir(parents=True, exist_ok=True)
        with tempfile.NamedTemporaryFile(suffix=".wav") as plain:
            with wave.open(plain.name, "wb") as out:
                out.setnchannels(1)
                out.setsampwidth(2)
                out.setframerate(RATE)
                out.writeframes(frames)
            subprocess.run(["oggenc", "-Q", "-q", "2", "--serial", "1", "-o", str(file), plain.name], check=True)


def tone(pitch, length, attack=0.01, fade=3.0, colour=(1, 0.4, 0.2, 0.1), slide=1.0, shake=0.0):
    """One note: its overtones, a quick rise and a fall. `slide` bends the pitch by the end."""
    out, phase = [], 0.0
    count = int(length * RATE)
    for i in range(count):
        t = i / RATE
        now = pitch * slide ** (t / length) * (1 + shake * math.sin(t * 38))
        phase += 2 * math.pi * now / RATE
        level = min(1, t / attack) * math.exp(-fade * t) * min(1, (count - i) / (0.01 * RATE))
        out.append(level * sum(share * math.sin(phase * (k + 1)) for k, share in enumerate(colour)))
    return out


def noise(length, fade=8.0, soft=0.5, seed=1, attack=0.002):
    """A burst of air: the higher `soft`, the duller."""
    dice, last, out = random.Random(seed), 0.0, []
    count = int(length * RATE)
    for i in range(count):
        t = i / RATE
        last += (dice.uniform(-1, 1) - last) * (1 - soft)
        out.append(last * min(1, t / attack) * math.exp(-fade * t) * min(1, (count - i) / (0.005 * RATE)))
    return out


def pitch(note):
    """Hertz of a name such as C4, F#3 or Bb5."""
    steps = {"C": 0, "D": 2, "E": 4, "F": 5, "G": 7, "A": 9, "B": 11}[note[0]]
    steps += {"#": 1, "b": -1}.get(note[1], 0)
    return 440 * 2 ** ((steps + 12 * (int(note[-1]) + 1) - 69) / 12)


SOFT, BELL, REED, PLUCK, DEEP = (1, 0.15, 0.05), (1, 0, 0.5, 0, 0.25, 0.1), (1, 0.5, 0.5, 0.3, 0.2), (1, 0.6, 0.3, 0.2, 0.1), (1, 0.35)


def effect(*layers, seconds=None):
    """An effect from (at, samples, volume) layers."""
    length = seconds or max(at + len(samples) / RATE for at, samples, _ in layers)
    track = Track(length)
    for at, samples, volume in layers:
        track.mix(at, samples, volume)
    return track
