"""The short sounds: how loud each is, how many seconds it lasts, and its layers, which sound together.

`run` plays notes and `hit` a drum, on recorded instruments; `tone` and `noise` are plain waves, for what no instrument plays.
Each layer takes a `start` in seconds, and a `volume` against the others.
"""
import random
import re
from typing import NamedTuple

import numpy as np
from numpy.lib.stride_tricks import sliding_window_view

from . import arrange
from .orchestra import MOMENT, RATE, Note, Player, loudness, play
from .styles import BLOCK, CELESTA, CRASH, DRUM, FLUTE, GUITAR, HAMMER, HARP, HORN, MARIMBA
from .styles import OBOE, PIZZICATO, RECORDER, TRIANGLE, TROMBONE, TRUMPET, VIBRAPHONE, VIOLINS


class Level(NamedTuple):
    loudest: int  # moment, in LUFS; the music has -20, but little where the ear is keenest
    peak: float


PRESS = Level(-24, 0.3)
DEED = Level(-20, 0.3)
VICTORY = Level(-16, 0.35)
BLOW = Level(-21, 0.2)  # a deed in a fight: five together and the music stay below full scale

LOW_BLOCK, CLAVES, SLAP = (Player(0, key=key) for key in (77, 75, 28))
BELLS, COINS, BACKWARDS = (Player(program) for program in (14, 112, 119))  # BACKWARDS is a cymbal


def layer(make):
    """Puts off the work until the effect is made, and cuts the silence with which recordings begin."""

    def later(*what, start=0.0, volume=1.0, **how):
        def samples():
            sound = make(*what, **how)
            height = np.abs(sound).max(1)
            first = max(np.flatnonzero(height > height.max() / 20)[0] - RATE // 1000, 0)
            sound = sound[first:] * np.minimum(1, np.arange(len(sound) - first) * 1000 / RATE)[:, None]
            return np.pad(sound * volume / height.max(), ((round(start * RATE), 0), (0, 0)))

        return samples

    return later


@layer
def run(player, notes, step=0.08, length=0.5, higher=0):
    """One note after the other, so many octaves higher; a step of 0 makes a chord of them."""
    names = re.findall(r'([A-G]#?)(\d)', notes)
    pitches = [arrange.step(name) + 12 * (int(octave) + 1 + higher) for name, octave in names]
    return play([Note(i * step, length, pitch, 95) for i, pitch in enumerate(pitches)], player._replace(pan=64), 8 * RATE)


@layer
def hit(drum, times=1, step=0.1):
    return play([Note(i * step, 0.5, drum.key, 95) for i in range(times)], drum, 8 * RATE)


def wave(sound, attack, fade):
    """Left and right of a sound that rises for `attack` seconds and fades, the quicker the higher `fade`."""
    time = np.arange(len(sound)) / RATE
    return np.stack([sound * np.minimum(1, time / attack) * np.exp(-fade * time)] * 2, 1)


@layer
def tone(pitch, length, fade=3.0, slide=1.0, shake=0.0, attack=0.002):
    """So many hertz, which `slide` has multiplied by the end."""
    time = np.arange(round(length * RATE)) / RATE
    phase = 2 * np.pi * np.cumsum(pitch * slide ** (time / length) * (1 + shake * np.sin(38 * time))) / RATE
    return wave(np.sin(phase) + 0.2 * np.sin(2 * phase) + 0.05 * np.sin(3 * phase), attack, fade)


@layer
def noise(length, fade=8.0, dull=0.5, attack=0.002):
    """A burst of air: the nearer `dull` is to 1, the fewer high notes."""
    dice, last, sound = random.Random(length * dull), 0.0, []
    for _ in range(round(length * RATE)):
        last += (dice.uniform(-1, 1) - last) * (1 - dull)
        sound.append(last)
    return wave(np.array(sound), attack, fade)


def pops(times, first=500):
    return [tone(first + 90 * i, 0.09, 20, 2.2, start=at, volume=0.6) for i, at in enumerate(times)]


EFFECTS = {
    # Buttons
    'Press': (PRESS, 0.06, hit(BLOCK, volume=0.6), run(MARIMBA, 'C6')),
    'Tab': (PRESS, 0.08, hit(CLAVES, volume=0.4), run(MARIMBA, 'E6')),
    'Back': (PRESS, 0.09, hit(LOW_BLOCK), run(MARIMBA, 'C6 G5', 0.03, volume=0.7)),
    'Confirm': (PRESS, 0.24, hit(BLOCK, volume=0.5), run(MARIMBA, 'G5 C6')),
    'Place': (PRESS, 0.09, hit(SLAP), hit(LOW_BLOCK, volume=0.5)),
    # The player's rise, and what he owns
    'PlayerLevel': (
        VICTORY,
        1.72,
        run(TRUMPET, 'C5 E5 G5', 0.1, 0.15),
        run(HORN, 'C4 E4 G4', 0, 1.0, start=0.32),
        run(CELESTA, 'C6 E6 G6', 0.05, start=0.32),
    ),
    'NewHero': (
        VICTORY,
        2.32,
        run(HARP, 'C4 G4 E5', 0.05, 2.0),
        run(CELESTA, 'B5 D6', 0.05, 2.0, start=0.15, volume=0.6),
        run(VIOLINS, 'C4 G4 E5', 0, 1.8, start=0.1, volume=0.6),
        run(FLUTE, 'D6', 0, 1.2, start=0.3, volume=0.6),
    ),
    'HeroLevel': (DEED, 0.64, run(PIZZICATO, 'C5 G5 C6', 0.07), run(CELESTA, 'C6', start=0.14)),
    'HeroQuality': (DEED, 2.02, run(BELLS, 'A4 A5', 0.02, 2.0), run(CELESTA, 'C#6 E6 A6', 0.1, start=0.3, volume=0.6)),
    'StarUp': (DEED, 1.45, run(CELESTA, 'E5 G5 C6 E6 G6 C7', 0.07, 1.0), run(HARP, 'C4 G4 E5', 0.07, 1.0, volume=0.5)),
    'SkillUp': (DEED, 1.05, noise(0.2, 14, 0.15, volume=0.35), run(CELESTA, 'D6 A6', 0.09, start=0.16)),
    'GemLevel': (DEED, 1.26, run(CELESTA, 'F#6 B6', 0.06, 1.0), hit(TRIANGLE, start=0.06, volume=0.5)),
    'EquipLevel': (DEED, 0.4, hit(HAMMER, volume=0.5), hit(LOW_BLOCK, volume=0.5), run(VIBRAPHONE, 'B5 F6', 0)),
    'EquipQuality': (
        DEED,
        1.38,
        hit(HAMMER, volume=0.5),
        hit(LOW_BLOCK, volume=0.5),
        run(VIBRAPHONE, 'B5 F6', 0),
        run(CELESTA, 'B5 E6 B6', 0.09, start=0.2, volume=0.8),
    ),
    'Draw': (DEED, 1.28, *pops([0, 0.1, 0.18, 0.24, 0.29]), run(CELESTA, 'C6 G6', start=0.4)),
    'DrawTen': (DEED, 2.21, *pops([i * 0.07 for i in range(14)], 380), run(CELESTA, 'C6 E6 G6 C7', 0.07, 1.0, start=1.0)),
    'RewardBox': (DEED, 1.08, noise(0.14, 26, 0.6, volume=0.8), run(CELESTA, 'G5 B5 D6 G6 B6', 0.06, start=0.14)),
    'Sale': (DEED, 0.52, hit(HAMMER, 6, 0.06, volume=0.5), run(COINS, 'C7 A6 B6 C7 A6 B6', 0.06)),
    'Renewed': (DEED, 0.6, noise(0.5, 5, 0.4, attack=0.2, volume=0.7), run(MARIMBA, 'G5 C6', 0.1, start=0.25)),
    'Reset': (DEED, 0.8, noise(0.8, 1, 0.5, attack=0.7, volume=0.5), run(BACKWARDS, 'C5')),
    # Opponents, and the end of a fight
    'Search': (DEED, 0.95, tone(1250, 0.9, 5, volume=0.7), tone(1250, 0.6, 6, start=0.35, volume=0.25)),
    'Matching': (PRESS, 0.79, hit(CLAVES, 2, 0.36), hit(LOW_BLOCK, 2, 0.36, start=0.18)),
    'Versus': (
        DEED,
        0.7,
        hit(CRASH, volume=0.7),
        hit(DRUM, volume=0.4),
        hit(HAMMER, volume=0.7),
        run(VIBRAPHONE, 'B5 F6', 0),
        run(TRUMPET, 'D5 A5', 0, 0.35),
    ),
    'Warning': (
        DEED,
        1.6,
        run(TRUMPET, 'A3 A3', 0.7, 0.5),
        run(HORN, 'A3 A3', 0.7, 0.5, volume=0.4),
        hit(DRUM, 2, 0.7, volume=0.4),
    ),
    'Battle_Won': (
        VICTORY,
        1.38,
        run(TRUMPET, 'G4 C5 E5', 0.12, 0.2),
        run(TRUMPET, 'E5 G5', 0, 0.6, start=0.36),
        run(HORN, 'C4 G4 C5', 0, 0.7, start=0.36, volume=0.7),
        run(VIOLINS, 'C5 E5 G5 C6', 0, 0.7, start=0.36, volume=0.7),
    ),
    'Battle_End': (DEED, 1.22, run(OBOE, 'A5 E5 A4', 0.16, 0.25), run(VIOLINS, 'A3 E4', 0, 0.6, start=0.3, volume=0.5)),
    'Result_Won': (
        VICTORY,
        2.28,
        run(HARP, 'G4 C5 E5 G5', 0.09),
        run(CELESTA, 'C6 E6 G6', 0.09, start=0.36),
        run(TRUMPET, 'C5 E5 G5', 0, 1.2, start=0.63),
        run(HORN, 'C4 G4', 0, 1.2, start=0.63),
        hit(CRASH, start=0.63, volume=0.4),
    ),
    'Result_Lost': (
        DEED,
        2.04,
        run(OBOE, 'E5 D5 C5 A4', 0.28, 0.3),
        run(VIOLINS, 'A3 C4 E4', 0, 0.9, start=0.84, volume=0.4),
    ),
    # Balloons
    'Balloon_1': (PRESS, 0.09, *pops([0], 800), noise(0.05, 70, 0.3, volume=0.3)),
    'Balloon_3': (PRESS, 0.09, *pops([0], 1000), noise(0.05, 70, 0.3, volume=0.3)),
    'Balloon_4': (PRESS, 0.14, *pops([0, 0.05], 1200), noise(0.05, 70, 0.3, volume=0.3)),
    'Balloon_5': (DEED, 0.65, *pops([0], 1200), run(CELESTA, 'C6 E6 G6', 0.05, start=0.05)),
    'Balloon_Start': (DEED, 0.55, tone(1900, 0.55, 6, 1.1, 0.03, 0.02)),
    'Balloon_Miss': (DEED, 0.6, noise(0.6, 4, 0.4, volume=0.6), tone(1100, 0.5, 4, 0.4, 0.04, 0.01, volume=0.5)),
    # The fight
    'Ultimate': (
        DEED,
        1.3,
        run(HARP, 'C5 E5 G5', 0.05),
        run(CELESTA, 'C6 E6 G6 C7', 0.05, start=0.15, volume=0.8),
        run(HORN, 'C4 G4 C5', 0, 0.5, start=0.4, volume=0.6),
        hit(DRUM, start=0.4, volume=0.8),
        hit(CRASH, start=0.4, volume=0.6),
    ),
    'Heal': (BLOW, 1.04, run(HARP, 'G4 C5 D5 G5', 0.05), run(CELESTA, 'G6 D7', 0.14, start=0.1)),
    'Fall': (BLOW, 0.5, noise(0.5, 8, 0.6), hit(LOW_BLOCK, 4, 0.07, volume=0.5), hit(DRUM, volume=0.4)),
    # How a swing or a spell begins, by its element
    'Cast_None': (BLOW, 0.16, noise(0.16, 16, 0.5, 0.05)),
    'Cast_Ember': (BLOW, 0.4, noise(0.4, 6, 0.5, 0.1), tone(400, 0.3, 6, 1.8, attack=0.05, volume=0.3)),
    'Cast_Tide': (BLOW, 0.4, tone(700, 0.35, 6, 2, 0.05, 0.03, volume=0.7), noise(0.3, 8, 0.5, 0.1, start=0.1, volume=0.6)),
    'Cast_Gale': (BLOW, 0.4, noise(0.4, 5, 0.5, 0.16)),
    'Cast_Stone': (BLOW, 0.3, noise(0.3, 10, 0.6), tone(90, 0.3, 8, attack=0.01, volume=0.4)),
    'Cast_Glow': (BLOW, 0.7, run(CELESTA, 'D6 G6 C7', 0.05)),
    'Cast_Gloom': (BLOW, 0.5, run(OBOE, 'D4 G#4', 0, 0.3), noise(0.4, 6, 0.5, 0.1, volume=0.5)),
    # How it strikes
    'Hit_None': (BLOW, 0.12, hit(SLAP), tone(2200, 0.12, 24, 0.1, volume=0.6), hit(DRUM, volume=0.2)),
    'Hit_Ember': (BLOW, 0.35, noise(0.35, 10, 0.5), hit(DRUM, volume=0.3)),
    'Hit_Tide': (BLOW, 0.25, noise(0.25, 14, 0.4, volume=0.7), tone(1600, 0.2, 14, 0.4, volume=0.7)),
    'Hit_Gale': (BLOW, 0.18, noise(0.18, 16, 0.3), tone(2400, 0.15, 20, 0.5, volume=0.4)),
    'Hit_Stone': (BLOW, 0.3, hit(SLAP, volume=0.5), hit(LOW_BLOCK, 3, 0.05), noise(0.3, 12, 0.5, volume=0.8)),
    'Hit_Glow': (BLOW, 0.53, noise(0.08, 50, 0.1, volume=0.4), run(CELESTA, 'G6 D6', 0.03)),
    'Hit_Gloom': (BLOW, 0.4, run(TRUMPET, 'D4 G#4', 0, 0.15, volume=0.6), noise(0.3, 12, 0.5, volume=0.8), hit(DRUM, volume=0.5)),
}

# The heroes' calls. Their player by talent (steady, sharp, floating) and sex, and his step, length, octave and seconds.
PLAYERS = {
    11: (TROMBONE, 0.16, 0.2, -1, 0.72),
    12: (OBOE, 0.16, 0.2, 0, 0.72),
    21: (GUITAR, 0.09, 0.3, 0, 0.53),
    22: (TRUMPET, 0.09, 0.12, 0, 0.53),
    31: (VIBRAPHONE, 0.18, 0.3, 0, 1.18),
    32: (RECORDER, 0.14, 0.25, 1, 1.18),
}
CALLS = {
    'Greet': 'C4 E4 G4',
    'Introduce': 'C4 G4 E4',
    'Dead': 'A4 E4 C4',
    'Win': 'G4 C5 E5',
    'Lose': 'E4 D4 C4',
    'Go': 'C4 C4 G4',
}
for who, (player, *how, seconds) in PLAYERS.items():
    for call, notes in CALLS.items():
        EFFECTS[f'{who}_{call}'] = DEED, seconds, run(player, notes, *how)


def loudest(samples):
    """LUFS of the loudest moment."""
    padded = np.pad(samples, ((MOMENT // 2, MOMENT // 2), (0, 0)))
    moments = (padded[at : at + MOMENT] for at in range(0, len(samples) + 1, MOMENT // 8))
    return max(loudness(moment) for moment in moments if moment.std() > 0.001)


def tame(samples, peak):
    """Lowers what passes the peak, and for some milliseconds what is around it."""
    size = RATE // 200
    share = np.minimum(1, peak / np.maximum(np.abs(samples).max(1), 1e-9))
    lowest = sliding_window_view(np.pad(share, size, mode='edge'), size).min(1)
    curve = np.hanning(size + 2)[1:-1]
    return samples * np.convolve(lowest, curve / curve.sum(), 'valid')[1:-1, None]


def effect(name):
    level, seconds, *layers = EFFECTS[name]
    size = round(seconds * RATE)
    total = np.zeros((size, 2))
    for samples in layers:
        sound = samples()[:size]
        total[: len(sound)] += sound
    total *= np.sin(np.pi / 2 * np.minimum(1, np.linspace(3, 0, size)))[:, None] ** 2
    for _ in range(5):  # what is tamed gets softer
        total *= 10 ** ((level.loudest - loudest(tame(total, level.peak))) / 20)
        total *= min(1, 2 * level.peak / np.abs(total).max())  # more would squash it
    return tame(total, level.peak)
