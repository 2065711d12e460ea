"""The chapters of the campaign: their places, their enemies and the names of their levels. levels.py makes the rows."""

from dataclasses import dataclass


@dataclass
class Chapter:
    """One main chapter; its elite twin follows from it. `levels` holds (Chinese, English, Chinese line, English line);
    names that begin with * are boss levels."""

    name: tuple
    scene: str
    player_level: int  # needed to enter
    first: int  # level of the first and last enemies
    last: int
    crowd: tuple  # common monsters
    leader: str  # boss of the last level
    rival: int  # a hero who tests the player on the way, 0 none
    levels: list


# The player's level at which each elite chapter opens: halfway to the next of the story, but for the first four.
ELITE_LEVELS = (5, 8, 11, 15, 19, 24, 30, 35, 40, 44, 48)
# The heroes whose shards the elite levels drop, chapter by chapter.
ELITE_SHARDS = (1001, 1007, 1014, 1002, 1010, 1008, 1018, 1019, 1011, 1003, 1005)

CHAPTERS = [
    Chapter(
        ('第一课', 'First Lesson'),
        'meadow',
        0,
        1,
        3,
        ('slime', 'cap'),
        'slimeking',
        0,
        [
            ('校门外', 'Outside the Gate', '草地不该是灰的。', 'Grass should not be grey.'),
            ('逃课的蘑菇', 'Truant Mushrooms', '它们连名都没报。', 'They never even enrolled.'),
            ('*史莱姆校监', '*The Slime Proctor', '它吞下了校规。', 'It has swallowed the rules.'),
            ('空荡的温室', 'The Empty Greenhouse', '颜色从叶尖开始消失。', 'The colour goes from the tips of the leaves.'),
            ('*补课', '*Extra Lessons', '校监还有一页没念完。', 'The proctor has one page left.'),
        ],
    ),
    Chapter(
        ('锅炉房', 'Boiler Rooms'),
        'laboratory',
        3,
        3,
        6,
        ('spark', 'valve'),
        'boilerlord',
        1007,
        [
            ('热得可疑', 'Suspiciously Warm', '地板在冒汗。', 'The floor is sweating.'),
            ('火柴失窃案', 'The Match Thieves', '证物都烧掉了。', 'The evidence has burned.'),
            ('*司炉的考验', '*The Stoker’s Test', '罗姆想看看你怕不怕烫。', 'Rom wants to see whether you mind the heat.'),
            ('七号管道', 'Pipe Seven', '前六根已经投降。', 'The first six have given up.'),
            ('压力表', 'The Gauge', '指针转了第二圈。', 'The needle is on its second round.'),
            ('*老锅炉', '*The Old Boiler', '它不打算退休。', 'It has no plans to retire.'),
        ],
    ),
    Chapter(
        ('雾中图书馆', 'The Misty Library'),
        'library',
        6,
        6,
        10,
        ('page', 'inkbat'),
        'librarian',
        1014,
        [
            ('逾期一百年', 'A Century Overdue', '罚款够买下一座塔。', 'The fine would buy a tower.'),
            ('会飞的墨水', 'Flying Ink', '别穿白衣服。', 'Don’t wear white.'),
            ('*抄写室', '*The Copying Room', '欧文要你安静地赢。', 'Owen asks you to win quietly.'),
            ('禁书区', 'Restricted Shelves', '书在读你。', 'The books are reading you.'),
            ('没有结局的走廊', 'A Corridor without an End', '作者忘了写。', 'The author forgot it.'),
            ('*无声馆长', '*The Silent Librarian', '嘘。', 'Hush.'),
        ],
    ),
    Chapter(
        ('行走的森林', 'The Walking Wood'),
        'forest',
        10,
        11,
        16,
        ('bramble', 'greywolf'),
        'oakheart',
        1002,
        [
            ('昨天还没有树', 'No Trees Here Yesterday', '它们是走来的。', 'They walked.'),
            ('新鞋', 'New Shoes', '荆棘闻到了皮革。', 'The brambles smell leather.'),
            ('狼的篝火', 'The Wolves’ Fire', '它们围着一堆冷灰。', 'They sit around cold ash.'),
            ('*屋顶之外', '*Beyond the Rooftops', '奥朵和你比谁先射中。', 'Odo bets that she hits first.'),
            ('年轮', 'Tree Rings', '最外面的一圈是灰色的。', 'The outermost ring is grey.'),
            ('被借走的小溪', 'The Borrowed Brook', '收据还在。', 'The receipt is still here.'),
            ('林中空地', 'The Clearing', '太安静了。', 'Far too quiet.'),
            ('*行走的橡树', '*The Walking Oak', '它累了，但不想坐下。', 'It is tired, and will not sit.'),
        ],
    ),
    Chapter(
        ('玻璃沙丘', 'The Glass Dunes'),
        'desert',
        16,
        17,
        22,
        ('scarab', 'shard'),
        'glassqueen',
        1010,
        [
            ('太阳的背面', 'The Back of the Sun', '沙子会映出明天。', 'The sand shows tomorrow.'),
            ('甲虫的镜子', 'The Scarab’s Mirror', '请等它看完。', 'Please wait until it has finished.'),
            ('熔化的脚印', 'Melted Footprints', '有人跑得太快。', 'Somebody ran too fast.'),
            ('*沙丘马戏团', '*The Dune Circus', '祖瑞请你跳一支舞。', 'Zuri asks you for a dance.'),
            ('歌唱的碎晶', 'Singing Shards', '跑调了。', 'Out of tune.'),
            ('倒流的沙', 'Sand that Runs Up', '时间也在往上走。', 'Time is going up as well.'),
            ('女王的卫队', 'The Queen’s Guard', '每三分钟换岗。', 'The guard changes every three minutes.'),
            ('*沙漏女王', '*The Hourglass Queen', '翻过来，再来一次。', 'Turn her over and start again.'),
        ],
    ),
    Chapter(
        ('沉没的码头', 'The Sunken Docks'),
        'harbour',
        21,
        24,
        29,
        ('brine', 'drowned'),
        'harbour',
        1008,
        [
            ('低潮', 'Low Tide', '海把钥匙忘在了这里。', 'The sea has left its keys.'),
            ('末班渡轮', 'The Last Ferry', '乘客都还在。', 'The passengers are still aboard.'),
            ('盐的味道', 'A Taste of Salt', '所有东西都是同一种蓝。', 'Everything is the same blue.'),
            ('*顺手的买卖', '*A Light-Fingered Deal', '琪卡拿了你的船票。', 'Chika has your ticket.'),
            ('灯塔守夜', 'Lighthouse Watch', '光在水下。', 'The light is under water.'),
            ('湿透的信', 'Wet Letters', '收件人：陆地。', 'To: the land.'),
            ('防波堤', 'The Breakwater', '它只挡得住水。', 'It only stops water.'),
            ('*港湾巨口', '*The Harbour Maw', '准点到站。', 'Right on time.'),
        ],
    ),
    Chapter(
        ('黄铜城', 'Brass Town'),
        'city',
        27,
        30,
        35,
        ('clerk', 'valve'),
        'mayor',
        1018,
        [
            ('请取号', 'Take a Number', '你的号码是九万零四。', 'Yours is ninety thousand and four.'),
            ('三号窗口', 'Window Three', '暂停服务。', 'Closed for now.'),
            ('发条市场', 'The Clockwork Market', '连讨价还价都上了弦。', 'Even the haggling is wound up.'),
            ('*四十一个零件', '*Forty-One Parts', '芬诺怀疑你拿了一个。', 'Fenno suspects that you took one.'),
            ('铜雨', 'Brass Rain', '记得带锅盖。', 'Bring a pot lid.'),
            ('地下档案室', 'The Lower Archive', '这里存着所有的“不”。', 'Every “no” is kept here.'),
            ('游行', 'The Parade', '没有人被允许缺席。', 'Nobody may stay away.'),
            ('市政厅台阶', 'Town Hall Steps', '每一级都要签字。', 'Sign for every step.'),
            ('*黄铜市长', '*The Brass Mayor', '他感谢你的选票。', 'He thanks you for your vote.'),
        ],
    ),
    Chapter(
        ('风之阶', 'The Stairs of Wind'),
        'sky',
        32,
        35,
        40,
        ('gust', 'whelp'),
        'stormdrake',
        1015,
        [
            ('第一级', 'The First Stair', '还有八千九百九十九级。', 'Eight thousand nine hundred and ninety-nine to go.'),
            ('失帽处', 'Lost Hats', '请认领。', 'Please collect yours.'),
            ('幼龙学校', 'Whelp School', '今天学喷嚏。', 'Today: sneezing.'),
            ('断阶', 'The Missing Stair', '跳过去，别往下看。', 'Jump, and don’t look down.'),
            ('*多出来的一小时', '*The Spare Hour', '拉兹有时间陪你练练。', 'Razi has time for a match.'),
            ('云下的钟声', 'Bells below the Clouds', '那是山谷的午饭。', 'That is lunch in the valley.'),
            ('逆风', 'Headwind', '风不欢迎不请自来的人。', 'The wind was not expecting you.'),
            ('龙的门铃', 'The Drake’s Doorbell', '按一下，等三天。', 'Ring once and wait three days.'),
            ('*天阶风龙', '*Drake of the Stairs', '它终于走到了门口。', 'It has reached the door at last.'),
        ],
    ),
    Chapter(
        ('冬之钟楼', 'The Winter Belfry'),
        'snow',
        37,
        41,
        45,
        ('rimewolf', 'icicle'),
        'bellringer',
        1011,
        [
            ('雪里的脚印', 'Tracks in the Snow', '只有去的，没有回的。', 'They only lead away.'),
            ('会碎的呼吸', 'Breath that Breaks', '说话要轻。', 'Speak softly.'),
            ('冻住的集市', 'The Frozen Fair', '糖葫芦还是甜的。', 'The sweets are still sweet.'),
            ('狼群过河', 'Wolves on the River', '河站着。', 'The river is standing still.'),
            ('*补窗户的人', '*The Window Mender', '伊柯缺一块玻璃。', 'Iko is one pane short.'),
            ('第七响', 'The Seventh Stroke', '春天又退了一步。', 'Spring takes another step back.'),
            ('绳索', 'The Bell Rope', '别拉。', 'Don’t pull it.'),
            ('第十二响', 'The Twelfth Stroke', '本来到此为止。', 'It should have ended here.'),
            ('*冬之敲钟人', '*The Winter Ringer', '还有第十三响。', 'There is a thirteenth.'),
        ],
    ),
    Chapter(
        ('褪色之地', 'The Faded Land'),
        'night',
        42,
        47,
        52,
        ('moth', 'hollow'),
        'painter',
        1003,
        [
            ('颜色的边界', 'Where Colour Ends', '再往前，只有轮廓。', 'Beyond this there are only outlines.'),
            ('无名村', 'A Village without a Name', '名字也褪色了。', 'The name has faded too.'),
            ('空心卫队', 'The Hollow Guard', '敲一敲，没有回音。', 'Knock, and nothing answers.'),
            ('忘记蓝色的河', 'The River that Forgot Blue', '它还记得往哪里流。', 'It still remembers where to flow.'),
            ('*没有影子的人', '*The Man without a Shadow', '柯文在这里点灯。', 'Corvin keeps a lamp here.'),
            ('蛾群', 'The Swarm', '它们吃掉了黄昏。', 'They have eaten the dusk.'),
            ('画框', 'The Frame', '你走进了一幅画。', 'You have walked into a picture.'),
            ('底稿', 'The First Sketch', '世界原来是这样画的。', 'So this is how the world was drawn.'),
            ('未干的灰', 'Wet Grey', '别靠在墙上。', 'Don’t lean on the walls.'),
            ('*褪色画师', '*Painter of the Fade', '他还剩最后一笔。', 'He has one stroke left.'),
        ],
    ),
    Chapter(
        ('大坩埚', 'The Great Crucible'),
        'volcano',
        46,
        53,
        58,
        ('slagling', 'hollow'),
        'crucible',
        1006,
        [
            ('城市之下', 'Under the City', '楼梯是暖的，曾经是。', 'The stairs are warm, or were.'),
            ('冷却的铁河', 'The Cooling River', '铁也会累。', 'Iron tires too.'),
            ('熔渣', 'Slag', '坩埚打了个嗝。', 'The crucible has hiccups.'),
            ('奠基者的名字', 'The Founders’ Names', '五个名字，四个看得清。', 'Five names, and four can be read.'),
            ('*守护者', '*The Keeper', '阿玛兰要确认你够热。', 'Amaran must be sure that you are warm enough.'),
            ('第五个名字', 'The Fifth Name', '有人把它擦掉了。', 'Somebody rubbed it out.'),
            ('灰雪', 'Snow of Ash', '落在哪里，哪里就忘记颜色。', 'Where it falls, colour is forgotten.'),
            ('最后的炉门', 'The Last Furnace Door', '把手是冰的。', 'The handle is ice.'),
            ('火的回忆', 'What Fire Remembers', '它记得每一个学生。', 'It remembers every student.'),
            ('*坩埚之影', '*Shadow of the Crucible', '点燃它，用你自己的颜色。', 'Light it, with a colour of your own.'),
        ],
    ),
]
