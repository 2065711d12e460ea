"""Makes every sound that the voice table names. Give names as arguments to make only those."""
from .files import DATA
from .sounds import BELL, DEEP, PLUCK, REED, SOFT, effect, noise, pitch, tone


def run(notes, step=0.08, length=0.5, colour=BELL, fade=5, volume=0.5, start=0.0):
    return [(start + i * step, tone(pitch(note), length, 0.004, fade, colour), volume) for i, note in enumerate(notes.split())]


def pops(times, first=500):
    return [(at, tone(first + 90 * i, 0.09, 0.002, 26, SOFT, 2.2), 0.6) for i, at in enumerate(times)]


# Effects: layers of (start, samples, volume).
EFFECTS = {
    "Ultimate": lambda: run("C5 E5 G5 C6 E6 G6 C7", 0.05, 0.6) + [(0.4, tone(90, 0.9, 0.002, 4, DEEP, 0.5), 1), (0.4, noise(0.5, 7, 0.3), 0.6)],
    "Heal": lambda: run("E6 B6", 0.14, 0.9, BELL, 4),
    "Battle_End": lambda: run("A5 E5 A4", 0.16, 0.9, SOFT, 3.5),
    "Battle_Won": lambda: run("C5 E5 G5 C6 - E6".replace("- ", ""), 0.12, 0.9, REED, 3.4),
    "Warning": lambda: [(0, tone(pitch("A2"), 0.6, 0.03, 2, REED), 1), (0.7, tone(pitch("A2"), 0.9, 0.03, 2, REED), 1)],
    "Result_Won": lambda: run("G4 C5 E5 G5 C6 E6 G6", 0.09, 1.2, PLUCK, 3) + run("C5 E5 G5 C6", 0, 1.6, REED, 2.2, 0.3, 0.68),
    "Result_Lost": lambda: run("E5 D5 C5 A4", 0.28, 1.2, SOFT, 2.4),
    "Press": lambda: [(0, tone(720, 0.06, 0.001, 60, SOFT, 1.3), 0.8), (0, noise(0.02, 160, 0.2), 0.3)],
    "Tab": lambda: [(0, tone(940, 0.05, 0.001, 70, SOFT, 1.2), 0.7), (0.03, tone(1180, 0.05, 0.001, 70, SOFT), 0.5)],
    "Back": lambda: [(0, tone(360, 0.09, 0.001, 40, SOFT, 0.7), 0.9)],
    "Confirm": lambda: [(0, tone(780, 0.08, 0.001, 40, SOFT), 0.8), (0.08, tone(1170, 0.16, 0.001, 24, SOFT), 0.8)],
    "Place": lambda: [(0, noise(0.07, 60, 0.55), 1), (0, tone(190, 0.09, 0.001, 40, DEEP, 0.7), 0.8)],
    "Sale": lambda: [(i * 0.06, tone(2100 + 260 * (i % 3), 0.22, 0.001, 18, BELL), 0.5) for i in range(6)],
    "RewardBox": lambda: [(0, noise(0.14, 26, 0.6), 0.8)] + run("G5 B5 D6 G6 B6", 0.06, 0.7, BELL, 5, 0.4, 0.14),
    "SkillUp": lambda: [(0, noise(0.2, 14, 0.15), 0.35)] + run("D6 A6", 0.09, 0.8, BELL, 5, 0.5, 0.16),
    "StarUp": lambda: run("E5 G#5 B5 E6 G#6 B6", 0.07, 1.1, BELL, 3.6),
    "HeroLevel": lambda: run("C5 G5 C6", 0.07, 0.5, PLUCK, 6),
    "EquipLevel": lambda: [(0, tone(1500, 0.4, 0.001, 14, (1, 0.6, 0.8, 0.4)), 0.6), (0, noise(0.08, 50, 0.3), 0.9)],
    "EquipQuality": lambda: [(0, tone(1300, 0.4, 0.001, 14, (1, 0.6, 0.8, 0.4)), 0.6), (0, noise(0.08, 50, 0.3), 0.9)] + run("B5 E6 B6", 0.09, 1, BELL, 4, 0.4, 0.2),
    "Draw": lambda: pops((0, 0.1, 0.18, 0.24, 0.29)) + run("C6 G6", 0.08, 0.8, BELL, 5, 0.4, 0.4),
    "Renewed": lambda: [(0, noise(0.5, 5, 0.4, attack=0.2), 0.7), (0.3, tone(900, 0.3, 0.01, 10, SOFT, 1.5), 0.5)],
    "PlayerLevel": lambda: run("C5 E5 G5", 0.1, 0.6, REED, 5) + run("C6 E6 G6", 0, 1.4, REED, 2.4, 0.35, 0.32),
    "NewHero": lambda: run("C4 G4 E5 B5 D6", 0.03, 2.2, BELL, 1.7) + [(0, noise(1.2, 3, 0.2, attack=0.3), 0.15)],
    "Search": lambda: [(0, tone(1250, 0.9, 0.004, 5, SOFT), 0.7), (0.35, tone(1250, 0.6, 0.004, 6, SOFT), 0.25)],
    "Matching": lambda: [(i * 0.25, tone(900 if i % 2 else 1200, 0.04, 0.001, 80, SOFT), 0.8) for i in range(4)],
    "Versus": lambda: [(0, noise(0.5, 9, 0.1), 0.9), (0, tone(1700, 0.7, 0.001, 7, (1, 0.7, 0.9, 0.5)), 0.5), (0, tone(70, 0.6, 0.002, 6, DEEP, 0.6), 1)],
    "DrawTen": lambda: pops([i * 0.07 for i in range(14)], 380) + run("C6 E6 G6 C7", 0.07, 1, BELL, 4, 0.4, 1.0),
    "Reset": lambda: [(0, noise(0.8, 1, 0.5, attack=0.7), 0.7), (0.1, tone(300, 0.7, 0.5, 0.5, SOFT, 2.6), 0.4)],
    "GemLevel": lambda: run("F#6 C#7", 0.06, 1.2, BELL, 4),
    "HeroQuality": lambda: run("A4 A5", 0.02, 2, BELL, 2) + run("C#6 E6 A6", 0.1, 1, BELL, 3.4, 0.3, 0.3),
    "Balloon_1": lambda: pops((0,), 420) + [(0, noise(0.05, 70, 0.3), 0.8)],
    "Balloon_3": lambda: pops((0,), 560) + [(0, noise(0.05, 70, 0.2), 0.8)],
    "Balloon_4": lambda: pops((0, 0.05), 700) + [(0, noise(0.05, 70, 0.1), 0.8)],
    "Balloon_5": lambda: pops((0,), 600) + run("C7 E7 G7", 0.05, 0.5, BELL, 7, 0.4, 0.05) + [(0, noise(0.05, 70, 0.1), 0.8)],
    "Balloon_Start": lambda: [(0, tone(1900, 0.55, 0.02, 1, SOFT, 1.1, 0.03), 0.7)],
    "Balloon_Miss": lambda: [(0, noise(0.6, 4, 0.15), 0.6), (0, tone(500, 0.5, 0.01, 4, REED, 0.4, 0.04), 0.3)],
    "Fall": lambda: [(0, noise(0.5, 8, 0.75), 1), (0, tone(120, 0.4, 0.002, 9, DEEP, 0.5), 0.8)],
}

# By element: how a spell begins and how it strikes.
CASTS = {
    "": lambda: [(0, noise(0.16, 16, 0.25, attack=0.05), 0.8)],
    "Ember": lambda: [(0, noise(0.4, 6, 0.5, attack=0.1), 0.9), (0, tone(240, 0.3, 0.05, 6, REED, 1.6), 0.3)],
    "Tide": lambda: [(0, tone(420, 0.35, 0.03, 6, SOFT, 1.9, 0.05), 0.7), (0.1, noise(0.3, 8, 0.6, attack=0.1), 0.5)],
    "Gale": lambda: [(0, noise(0.4, 5, 0.2, attack=0.16), 0.8)],
    "Stone": lambda: [(0, noise(0.3, 10, 0.85), 1), (0, tone(90, 0.3, 0.01, 8, DEEP), 0.8)],
    "Glow": lambda: run("E6 A6 C#7", 0.05, 0.6, BELL, 6),
    "Gloom": lambda: [(0, tone(150, 0.5, 0.08, 4, REED, 0.6, 0.03), 0.8)],
}
HITS = {
    "": lambda: [(0, noise(0.12, 32, 0.4), 1), (0, tone(170, 0.12, 0.001, 26, DEEP, 0.6), 0.9)],
    "Ember": lambda: [(0, noise(0.35, 10, 0.45), 1), (0, tone(110, 0.2, 0.001, 14, DEEP, 0.6), 0.8)],
    "Tide": lambda: [(0, noise(0.25, 14, 0.3), 0.7), (0, tone(700, 0.2, 0.001, 18, SOFT, 0.4), 0.7)],
    "Gale": lambda: [(0, noise(0.18, 20, 0.05), 0.9), (0, tone(900, 0.1, 0.001, 30, SOFT, 0.6), 0.4)],
    "Stone": lambda: [(0, noise(0.3, 14, 0.8), 1), (0, tone(70, 0.3, 0.001, 10, DEEP, 0.7), 1)],
    "Glow": lambda: [(0, noise(0.08, 50, 0.1), 0.6)] + run("A6 E7", 0.03, 0.5, BELL, 8),
    "Gloom": lambda: [(0, tone(130, 0.4, 0.002, 8, REED, 0.5), 0.9), (0, noise(0.2, 16, 0.6), 0.6)],
}
GREETINGS = {"Greet": "C E G", "Introduce": "C G E", "Dead": "E C A", "Win": "G C E", "Lose": "E D C", "Go": "C C G"}


def voice(talent, sex, kind):
    """Three notes in the manner of a talent: steady, sharp or floating; low or high."""
    octave = 4 + (sex == 2)
    notes = [f"{note}{octave + (kind == 'Win' and i > 0)}" for i, note in enumerate(GREETINGS[kind].split())]
    colour, step, length = {1: (REED, 0.16, 0.4), 2: (PLUCK, 0.09, 0.35), 3: (BELL, 0.14, 0.9)}[talent]
    return run(" ".join(notes), step, length, colour, 5 if talent < 3 else 3, 0.5)


def make(name):
    """The sound of that file name."""
    family, _, rest = name.partition("_")
    if family == "Voice":
        digits, _, kind = rest.partition("_")
        return effect(*voice(int(digits[0]), int(digits[1]), kind))
    for start, sounds in (("Cast_", CASTS), ("Hit_", HITS)):
        if rest.startswith(start):
            return effect(*sounds.get(rest[len(start):], sounds[""])())
    return effect(*EFFECTS[rest]())


def write(path):
    name, file = path.rsplit("/", 1)[1], DATA / f"{path}.ogg"
    if name.startswith("Music_"):
        from .music import arrange, orchestra  # these need numpy, which --check does without

        orchestra.write(arrange.music(name.removeprefix("Music_")), file)
    else:
        make(name).write(file, peak=0.38)
