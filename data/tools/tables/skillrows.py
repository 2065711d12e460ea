"""Turns skills into rows: LSkillConfig, LSkillUpgradeConfig, LBulletConfig, LBuffConfig and their texts."""

from . import assets
from .buffs import EVERYBODYS, SHIELD, WAVE
from .skills import AURA, GIFT, MANY, MASTERY, OWN_SIDE, PASSIVE, PLAIN, SPECIAL, TARGETS, TRIGGER, ULTIMATE

# How skills of each type run: action points to charge (1000 = 1 s), seconds of the attack, seconds that the others hold
# still, energy and gauge gained, strength to break other skills and to stand such a break, points a weaker blow takes.
PACE = {
    PLAIN: dict(
        SpellAP=2400,
        Attack_Time=0.9,
        Attack_FreezeTime=0.5,
        RewardEnergyValue=130,
        RewardSPValue=1,
        UnEndure_Value=20,
        Endure_Value=30,
        BreakRemoveAP=0,
    ),
    SPECIAL: dict(
        SpellAP=3000,
        Attack_Time=1.1,
        Attack_FreezeTime=0.7,
        RewardEnergyValue=170,
        RewardSPValue=1,
        UnEndure_Value=30,
        Endure_Value=45,
        BreakRemoveAP=300,
    ),
    TRIGGER: dict(
        SpellAP=0,  # while it charged, the hero's ultimate would throw it away
        Attack_Time=1.1,
        Attack_FreezeTime=0.7,
        RewardEnergyValue=100,
        RewardSPValue=0,
        UnEndure_Value=30,
        Endure_Value=80,
        BreakRemoveAP=500,
    ),
    ULTIMATE: dict(
        SpellAP=0,
        Attack_Time=0.5,
        Attack_FreezeTime_Globle=1.1,
        BlackScreenTime=1300,
        RewardEnergyValue=40,
        RewardSPValue=1,
        UnEndure_Value=50,
        Endure_Value=100,
        BreakRemoveAP=600,
    ),
}
REBIRTH = 23  # the effect of a buff that heals after a while
TYPE_POWER = {ULTIMATE: 420, SPECIAL: 260, PLAIN: 160, TRIGGER: 320, AURA: 300, MASTERY: 240, PASSIVE: 0, GIFT: 0}


class SkillBook:
    """Writes skills and keeps count of the buffs that they share."""

    def __init__(self, tables, texts, pictures):
        self.tables, self.texts, self.pictures = tables, texts, pictures
        self.buff_ids = {}
        self.classes = {}  # the effect of each
        self.own_classes = {}  # those of single buffs, by the class that names them all

    def add(self, skill_id, skill, look, needs_star=1, limit=0, siblings=(), boss=False):
        """All rows of one skill. `look` tells how its owner fights; `siblings` are the owner's skill ids by slot."""
        tables = self.tables
        bullets, params, zh, en = [], [], [], []
        delay, last_blow = 0.25, 0
        for number, strike in enumerate(skill.strikes, 1):
            bullet_id = skill_id * 10 + number
            last_blow = max(last_blow, delay + self._add_bullet(bullet_id, strike, skill, look))
            formula, argument, _, _ = TARGETS[strike.target]
            bullets.append(
                {
                    'BulletId': bullet_id,
                    'DelayTime': round(delay, 2),
                    'TargetFormula': formula,
                    'TargetFormulaArgs': [argument],
                    'HurtPer': 100,
                    'SkillHurtType': 2 if skill.magic else 1,
                }
            )
            delay += 0.2 * len(strike.parts)
            self._describe(strike, params, zh, en)

        row = dict(PACE.get(skill.kind, {}))
        if skill.kind == ULTIMATE:  # its last blow is seen before the others go on
            row['Attack_FreezeTime_Globle'] = max(row['Attack_FreezeTime_Globle'], round(last_blow + 0.5, 2))
        if any(strike.target in OWN_SIDE or strike.target == 'anyone' for strike in skill.strikes):
            row.update(UnEndure_Value=0, BreakRemoveAP=0)  # what reaches friends must not break their skills
        if boss and row:
            row['Endure_Value'] = 90
        if skill.trigger:
            row['TriggerSkill'] = skill.trigger.row
        for buff in (buff for strike in skill.strikes for buff in strike.buffs if buff.effect == REBIRTH):
            # The attacks of others would hold the buff, so they have to wait.
            seconds = round(delay + buff.seconds, 2)
            row.update(Attack_FreezeTime=seconds, Attack_Time=seconds)
        if skill.kind in PACE:
            row['AttackAnim'] = {'DelayTime': 0, 'AnimName': look.motion(skill)}
            row['Res_Attack'] = [{'ResID': assets.cast_effect(skill.element), 'DelayTime': 0}]
            row['Voice_Attack'] = [{'ResID': assets.cast_sound(skill.element), 'DelayTime': 0}]
        if skill.kind == ULTIMATE:
            row['Res_BlackScreen'] = [{'ResID': look.banner, 'DelayTime': 0}]
            row['Voice_BlackScreen'] = [{'ResID': assets.ULTIMATE_SOUND, 'DelayTime': 0}]
        tables.LSkillConfig.add(
            skill_id,
            SkillType=skill.kind,
            SkillClassID=skill_id,
            BulletList=bullets or None,
            BulletHurtType=2 if skill.magic else 1,
            SkillElementType=skill.element,
            DieOnFinish=int(skill.dies),
            **row,
        )

        if skill.boosts:
            names = [self.tables.LSkillUpgradeConfig.rows[siblings[slot]]['SkillName'] for slot in skill.boosts]
            # The texts of those skills give the numbers of their own level.
            boosted = '、'.join(f'“{self.texts.chinese(name)}”' for name in names)
            zh.append(f'强化{boosted}：等级随本技能提高，实际效果高于各自的说明')
            boosted = ' and '.join(self.texts.english(name) for name in names)
            en.append(f'Adds its own level to {boosted}, so they do more than their texts say')
        opening = skill.trigger or (AURA_WORDS if skill.kind == AURA else None)
        text_zh, text_en = '；'.join(zh), '; '.join(en)
        text_zh = (opening.zh if opening else '') + text_zh + '。'
        text_en = (opening.en if opening else '') + text_en + '.'
        text_en = text_en[0].upper() + text_en[1:]
        hurts = any(strike.cells.get('AttackType') in (1, 3) for strike in skill.strikes)
        tables.LSkillUpgradeConfig.add(
            skill_id,
            SkillName=self.texts.add(f'TID_Skill_Name_{skill_id}', skill.zh, skill.en),
            SkillDes=self.texts.add(f'TID_Skill_Des_{skill_id}', text_zh, text_en, params or None),
            SkillMiniDes=self.texts.add(f'TID_Skill_MiniDes_{skill_id}', *self._short(skill)),
            SkillIcon=self.pictures.skill_icon(skill_id, skill),
            SkillType=skill.kind,
            SkillTypeName=skill.kind,
            SkillHurtType=(2 if skill.magic else 1) if hurts else 0,
            SkillElementType=skill.element,
            SkillParam=[siblings[slot] for slot in skill.boosts] or None,
            LevelLimitAdjustment=limit,
            NeedHeroStar=needs_star,
            NeedHeroLevel=1,
            SkillFightingPoint=float(TYPE_POWER[skill.kind]),
        )
        return skill_id

    def gift(self, skill_id, name, buffs, siblings=()):
        """A monster's passive: buffs that it has from the start."""
        ids = [self.buff_id(buff, permanent=True) for buff in buffs]
        zh, en, params = [], [], []
        for buff in buffs:
            self._phrase(buff, params, zh, en, timed=False)
        self.tables.LSkillConfig.add(skill_id, SkillType=PASSIVE, SkillClassID=skill_id, BulletHurtType=1)
        self.tables.LSkillUpgradeConfig.add(
            skill_id,
            SkillName=self.texts.add(f'TID_Skill_Name_{skill_id}', *name),
            SkillDes=self.texts.add(
                f'TID_Skill_Des_{skill_id}',
                '天生：' + '，'.join(zh) + '。',
                'By nature: ' + ', '.join(en) + '.',
                params or None,
            ),
            SkillMiniDes=self.texts.add(f'TID_Skill_MiniDes_{skill_id}', '天生特质。', 'By nature.'),
            SkillIcon=self.pictures.skill_icon(skill_id, None),
            SkillType=PASSIVE,
            SkillTypeName=PASSIVE,
            SkillHurtType=0,
            AddBuff=ids,
            NeedHeroStar=1,
            NeedHeroLevel=1,
        )
        return skill_id

    def buff_id(self, buff, permanent=False):
        """The row of a buff; those that differ in their duration alone share one, unless one of them lasts the wave."""
        lasting = buff.seconds == WAVE
        key = repr((permanent, lasting, {**vars(buff), 'seconds': 0}))
        if key in self.buff_ids:
            return self.buff_ids[key]
        # The number comes from class and strength, so that a new buff leaves the others theirs.
        buff_id = buff.cells['Class'] * 10000 + round(10 * buff.params[0][0] if buff.params else 0)
        while buff_id in self.tables.LBuffConfig.rows:
            buff_id += 1
        self.buff_ids[key] = buff_id
        other = self.classes.setdefault(buff.cells['Class'], buff.effect)
        if other != buff.effect and buff.cells['Class'] != SHIELD:  # which several effects share
            raise ValueError(f'effects {other} and {buff.effect} would replace each other: Class {buff.cells["Class"]} is taken')
        cells = {'StopType': [1, 4], 'OverlayType': 0, 'ReplaceCondition': 0, **buff.cells}
        # Boosts and changed attributes end none but their equal, and what lasts the wave ends nothing: else a weak one would
        # end a strong one, an aura, or what a place promises.
        if lasting:
            cells.update(Class=buff_id, OverlayType=EVERYBODYS)
        elif buff.effect == 0 or (cells['Type'] == 1 and cells['Class'] != SHIELD):
            self.own_classes.setdefault(cells['Class'], []).append(buff_id)
            cells['Class'] = buff_id
        if permanent:
            cells.update(StopType=[0], IntervalTime=0)
        zh, en = buff.title
        title = self.texts.add(f'TID_Buff_Name_{buff_id}', zh, en)
        numbers = [_shown(base) for base, _, _ in buff.params]
        visuals = {}
        if buff.effect != 0:
            if buff.effect not in assets.BUFF_LOOKS:
                raise ValueError(f'effect {buff.effect} has no look in BUFF_LOOKS (assets.py)')
            visuals = dict(Body_Own=assets.buff_effect(buff.effect), Body_Enemy=assets.buff_effect(buff.effect))
            if buff.effect in assets.BUFF_ICONS:
                visuals['BuffIconSequence'] = assets.BUFF_ICONS[buff.effect]
                visuals['BuffIconPath'] = assets.buff_icon(buff.effect)
            if buff.effect in assets.BUFFS_ON_BAR:
                visuals['IconOnSlider'] = assets.buff_mark(buff.effect)
        self.tables.LBuffConfig.add(
            buff_id,
            BuffName=title,
            BuffDec=self.texts.add(f'TID_Buff_Dec_{buff_id}', buff.zh.format(*numbers), buff.en.format(*numbers)),
            Effect=buff.effect,
            BuffGetText='' if buff.silent or lasting else title,  # five auras would cover the whole team with words
            BuffGetTextColor=1 if cells['Type'] == 1 else 2,
            **visuals,
            **cells,
        )
        return buff_id

    def name_own_classes(self):
        """Lets a skill that ends a class of buffs end them all. Comes last, since any skill may add one."""
        for row in self.tables.LBuffConfig.rows.values():
            if row['RemoveBuffClass']:
                row['RemoveBuffClass'] = [own for one in row['RemoveBuffClass'] for own in self.own_classes.get(one, [one])]

    def _entry(self, buff):
        return {
            'ID': self.buff_id(buff),
            'Time': round(buff.seconds * 1000),
            'Add': 0,
            'BaseLv': buff.base_level,
            'UseCondition': 0,
            'ConditionParam': 0,
        }

    def _add_bullet(self, bullet_id, strike, skill, look):
        """Its row. Returns when its last blow lands."""
        cells = dict(strike.cells)
        first_blow = 0.1
        friendly = strike.target in OWN_SIDE
        if friendly or strike.target == 'anyone':
            cells['HurtHit'] = 1000  # nobody dodges what a weaker friend gives
        if cells['AttackType'] in (1, 3) and skill.kind != AURA:
            if strike.target in MANY:
                effects, mode = [assets.area_effect(skill.element)], 2
            elif look.ranged or skill.magic:
                effects, mode, first_blow = [assets.bolt_effect(skill.element)], 0, assets.BOLT_TIME
            else:
                effects, mode = [assets.slash_effect(skill.element)], 0
            cells.update(
                Bullets=[{'ResID': effect, 'DelayTime': 0} for effect in effects],
                EffectPlayMode=mode,
                BulletHitRes=assets.hit_effect(skill.element),
                Voice_Hit=assets.hit_sound(skill.element),
            )
        elif skill.kind != AURA:
            effect = assets.heal_effect() if cells['AttackType'] == 2 else assets.gift_effect(friendly)
            cells.update(
                Bullets=[{'ResID': effect, 'DelayTime': 0}],
                EffectPlayMode=0,
                Voice_Hit=assets.HEAL_SOUND if friendly else 0,
            )
        if strike.sides:
            foes, friends = strike.sides
            cells['TypeParam4'] = {
                'EnemyBuff': [self._entry(buff) for buff in foes],
                'OwnBuff': [self._entry(buff) for buff in friends],
            }
        parts = [
            {'Part': i, 'HurtPer': share, 'DelayTime': round(first_blow + 0.18 * (i - 1), 2)}
            for i, share in enumerate(strike.parts, 1)
        ]
        cells.setdefault('BulletType', 1)
        self.tables.LBulletConfig.add(
            bullet_id,
            HoldonTime=round(parts[-1]['DelayTime'] + 0.4, 2),
            HurtPart=parts,
            AddBuff=[self._entry(buff) for buff in strike.buffs] or None,
            **cells,
        )
        return parts[-1]['DelayTime']

    def _phrase(self, buff, params, zh, en, timed=True):
        """Adds what a description says of one buff."""
        marks = []
        for param in buff.params:
            params.append(list(param))
            marks.append(f'{{{len(params)}}}')
        time_zh, time_en = (f'（{_shown(buff.seconds)}秒）', f' ({_shown(buff.seconds)}\u00a0s)') if timed else ('', '')
        zh.append(buff.zh.format(*marks) + time_zh)
        en.append(buff.en.format(*marks) + time_en)

    def _describe(self, strike, params, zh, en):
        """Adds what a description says of one strike, its numbers as {1}, {2} …"""
        _, _, target_zh, target_en = TARGETS[strike.target]
        marks = []
        for param in strike.params:
            params.append(list(param))
            marks.append(f'{{{len(params)}}}')
        parts_zh, parts_en = [], []

        def phrases(buffs):
            buffs = [buff for buff in buffs if not buff.silent]
            lasting = strike.cells['AttackType'] == 0 and all(buff.seconds == WAVE for buff in buffs)
            buffs_zh, buffs_en = [], []
            for buff in buffs:
                self._phrase(buff, params, buffs_zh, buffs_en, timed=not lasting and buff.cells.get('StopType') != [4])
            last_zh = '，并' if any('，' in text for text in buffs_zh[:-1]) else '、'
            last_en = ', and ' if any(',' in text for text in buffs_en[:-1]) else ' and '
            return last_zh.join(buffs_zh), last_en.join(buffs_en)

        if strike.zh:
            parts_zh.append(_fill(strike.zh, target_zh, marks))
            parts_en.append(_fill(strike.en, target_en, marks))
            if strike.buffs:
                buffs_zh, buffs_en = phrases(strike.buffs)
                parts_zh.append('使其' + buffs_zh)
                parts_en.append(('grants ' if strike.target in OWN_SIDE else 'inflicts ') + buffs_en)
        else:
            buffs_zh, buffs_en = phrases(strike.buffs)
            parts_zh.append(f'使{target_zh}{buffs_zh}')
            if strike.target == 'self':
                parts_en.append('gains ' + buffs_en)
            elif strike.target in OWN_SIDE:
                parts_en.append(f'grants {target_en} {buffs_en}')
            else:
                parts_en.append(f'inflicts {buffs_en} on {target_en}')
        zh.append('，并'.join(parts_zh))
        en.append(('; ' if ';' in parts_en[0] else ', and ' if ',' in parts_en[0] else ' and ').join(parts_en))
        if strike.sides:
            (foes_zh, foes_en), (friends_zh, friends_en) = phrases(strike.sides[0]), phrases(strike.sides[1])
            zh.append(f'敌人{foes_zh}，队友{friends_zh}')
            en.append(f'enemies get {foes_en}, allies {friends_en}')

    def _short(self, skill):
        """One plain line for those who don't have the skill yet."""
        zh, en = [], []
        for strike in skill.strikes:
            together = [other for other in skill.strikes if other.target == strike.target]
            if strike.cells['AttackType'] == 0 and not strike.buffs and (strike.target == 'self' or len(together) > 1):
                continue  # a price, or another line names the same targets
            what = {0: ('支援', 'Aids'), 1: ('打击', 'Hits'), 2: ('治疗', 'Heals'), 3: ('触及', 'Touches')}[
                strike.cells['AttackType']
            ]
            if strike.cells['AttackType'] == 0 and strike.target not in OWN_SIDE:
                what = ('削弱', 'Weakens')
            titles = [buff.title for buff in strike.buffs if not buff.silent]
            titles += [other.title for other in together if other.title]
            zh.append('，'.join([f'{what[0]}{TARGETS[strike.target][2]}'] + [title[0] for title in titles]))
            effects = ', '.join(title[1] for title in titles)
            en.append(f'{what[1]} {TARGETS[strike.target][3]}' + (f': {effects}' if effects else ''))
        if skill.boosts:
            zh.append('强化自身的其他技能')
            en.append('Strengthens other skills')
        return '；'.join(zh) + '。', '. '.join(en) + '.'


class AURA_WORDS:
    zh, en = '每波开战时：', 'At the start of each wave: '


def _fill(text, target, marks):
    """A phrase with its target and its numbers; numbers stand as {} in order."""
    parts = text.replace('{target}', '\0').split('{}')
    filled = parts[0]
    for mark, part in zip(marks, parts[1:], strict=True):
        filled += mark + part
    return filled.replace('\0', target)


def _shown(number):
    return str(int(number)) if number == int(number) else str(number)
