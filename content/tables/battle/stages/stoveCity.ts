/**
 * The first chapter: a new mouse or two in every stage, water, night, holes and pots. Players bring along the cards of
 * the stage before, so from the fourth stage on the new mice come in such numbers that these cards alone don't hold.
 */
import { CELL_ART } from '../../../cast';
import { seconds } from '../models';
import { fromHole, many, wave } from '../waves';
import { holes, type Stage } from './stage';

/** Mice that land among the cards destroy some even in a good defence, so the third star allows more losses. */
const RAIDED = { arrStarList: [1, 300, 8] };

export const FIRST_CHAPTER: Stage[] = [
  {
    name: '灶台前沿',
    desc: '第一批老鼠摸到灶台边了。点上灶火，把小笼包排成一列！',
    ground: 'porch',
    // The guide has the player put his first stove here. Its lessons need 13 entries or more, and a mouse in row 3.
    fixtures: [[CELL_ART.doily.modelID, 2, 1]],
    hand: ['stove', 'xiaolong', 'flourBag'],
    gifts: ['xiaolongGift', 'mooncake'],
    more: { initFire: 300, fireIntervalFrame: seconds(5) },
    waves: [
      wave(11, 'scout', 'scout', 'scout'),
      wave(9, 'scout', 'scout', 'scout'),
      wave(5, 'thimble', 'scout', 'drummer'),
      wave(4, 'spring', 'scout', 'thimble'),
    ],
    finale: wave(2, 'scout', 'scout', 'scout', 'scout', 'scout', 'scout'),
  },
  {
    name: '弹簧过墙',
    desc: '守住的阵地会一直留到下一关。不过弹簧跳跳不走正门：它会蹦过遇到的第一个食物。',
    ground: 'porch',
    hand: ['stove', 'xiaolong', 'flourBag', 'mooncake'],
    gifts: ['saucer', 'iceGift'],
    loan: 'egg',
    waves: [
      wave(12, 'scout', 'scout', 'spring'),
      wave(7, 'spring', 'scout', 'spring', 'scout'),
      wave(5, many(2, 'scout'), 'spring', many(2, 'spring')),
    ],
    finale: wave(4, many(3, 'scout'), many(2, 'spring'), many(3, 'scout'), many(2, 'spring')),
  },
  {
    name: '洗碗池渡口',
    desc: '水面上漂来一队软木塞。先放青花渡碟，再让同伴站上去。',
    ground: 'sink',
    hand: ['stove', 'xiaolong', 'saucer', 'ice', 'mooncake', 'flourBag'],
    // After this stage the guide asks the player to choose a name.
    gifts: ['chestnut', 'rename'],
    waves: [
      wave(10, 'scout', 'scout', 'cork', 'scout'),
      wave(7, 'thimble', 'cork', 'spring', 'thimble'),
      wave(6, many(2, 'thimble'), 'cork', many(3, 'scout'), 'cork'),
    ],
    finale: wave(4, 'cork', many(3, 'thimble'), 'cork', many(4, 'scout'), 'cork'),
  },
  {
    name: '炮仗开路',
    desc: '炮仗莽汉一碰就炸，连上下两行都不放过。纸伞飞贼趁乱从头顶飘过，落进防线中间，备好面粉袋。',
    ground: 'sink',
    level: 1,
    crowd: 1.5,
    hand: ['stove', 'xiaolong', 'saucer', 'ice', 'flourBag', 'chestnut'],
    gifts: ['zongzi'],
    more: RAIDED,
    waves: [
      wave(10, 'scout', 'scout', 'cork', 'umbrella'),
      wave(7, 'thimble', 'cracker', 'umbrella', 'cork', many(2, 'umbrella')),
      wave(6, many(2, 'umbrella'), many(2, 'cracker'), 'cork', many(3, 'umbrella')),
    ],
    finale: wave(4, many(3, 'thimble'), many(3, 'cracker'), 'cork', many(4, 'umbrella'), many(3, 'scout')),
  },
  {
    name: '叉冠大王驾到',
    desc: '叉冠大王掀开了最上面一行，堆着锅的格子放不了卡。大块头交给爆栗，大王跳到哪行就打哪行。',
    ground: 'counter',
    level: 2,
    hand: ['stove', 'xiaolong', 'saucer', 'zongzi', 'mooncake', 'chestnut'],
    gifts: ['pepper', 'tangyuan'],
    waves: [
      wave(10, 'scout', 'scout', 'cork', 'thimble'),
      wave(7, 'yarn', 'cork', many(2, 'scout'), 'spring'),
      wave(6, many(2, 'thimble'), many(3, 'yarn', 1), 'cork', many(3, 'scout')),
    ],
    finale: wave(9, 'scout', many(3, 'yarn', 0), 'cork', 'thimble', 'scout'),
    bosses: ['king'],
  },
  {
    name: '储藏室之夜',
    desc: '灯灭了，袜子隐士摸黑绕过所有食物。打更椒的灯笼照到哪里，哪里就打得着。',
    ground: 'pantry',
    level: 3,
    hand: ['stove', 'xiaolong', 'saucer', 'pepper', 'tangyuan', 'mooncake'],
    gifts: ['ricecake'],
    waves: [
      wave(10, 'scout', 'scout', 'cork', 'sock'),
      wave(7, 'candle', many(2, 'sock', 1), 'cork', many(2, 'scout')),
      wave(6, many(3, 'sock', 2), many(2, 'thimble'), 'cork', many(2, 'candle')),
    ],
    finale: wave(
      4,
      many(3, 'scout'),
      many(3, 'sock'),
      'cork',
      many(2, 'candle'),
      many(3, 'thimble'),
      many(3, 'sock', 0),
    ),
  },
  {
    name: '地板下的动静',
    desc: '老鼠从墙根的洞里直接钻到射手身后，让年糕塞子一屁股坐上去。茶匙矿工新挖的地道，过一会儿自己会塌。',
    ground: 'pantry',
    level: 2,
    crowd: 2,
    fixtures: holes(2, 1, 3),
    hand: ['stove', 'xiaolong', 'saucer', 'ricecake', 'tangyuan', 'mooncake'],
    gifts: ['steamer', 'lemon'],
    waves: [
      wave(10, 'scout', 'scout', 'cork', fromHole('scout')),
      wave(7, 'digger', fromHole('scout'), 'cork', many(2, 'thimble')),
      wave(6, 'digger', fromHole('thimble'), many(3, 'scout'), 'cork', many(2, 'cracker')),
    ],
    finale: wave(
      4,
      many(2, 'digger'),
      fromHole('spring'),
      many(3, 'thimble'),
      'cork',
      fromHole('yarn'),
      many(4, 'scout'),
    ),
  },
  {
    name: '筷子搭上墙',
    desc: '天亮了，汤圆得靠闹钟柠檬叫醒。筷梯工兵见墙就搭梯子，成群的纸伞飞贼落在防线中间，后排也要留人。',
    ground: 'counter',
    level: 2,
    crowd: 1.25,
    hand: ['stove', 'xiaolong', 'saucer', 'zongzi', 'lemon', 'flourBag'],
    gifts: ['eggGift'],
    more: RAIDED,
    waves: [
      wave(10, 'scout', 'scout', 'umbrella', 'cork'),
      wave(7, 'ladder', 'umbrella', 'cork', 'drummer'),
      wave(6, 'umbrella', 'ladder', 'cork', 'wok'),
    ],
    finale: wave(6, many(2, 'umbrella'), many(2, 'ladder'), 'cork', many(2, 'umbrella'), many(3, 'scout')),
  },
  {
    name: '罐头飞车',
    desc: '罐头车手横冲直撞，先把它们冻慢。趁你盯着前头，墙根又开了两个洞，别忘了堵上。',
    ground: 'counter',
    level: 4,
    crowd: 2,
    fixtures: holes(2, 0, 4),
    hand: ['stove', 'xiaolong', 'saucer', 'ice', 'egg', 'ricecake'],
    gifts: ['teapot'],
    waves: [
      wave(10, 'scout', 'scout', 'cork', fromHole('scout'), 'scout'),
      wave(7, 'domino', 'racer', 'cork', fromHole('scout'), many(2, 'scout')),
      wave(6, 'racer', fromHole('thimble'), many(3, 'scout'), 'cork', 'racer'),
    ],
    finale: wave(5, many(3, 'scout'), many(2, 'racer'), 'cork', fromHole('thimble'), many(3, 'thimble'), 'racer'),
  },
  {
    name: '漏勺元帅点兵',
    desc: '元帅坐着汤锅来了，锅只怕炸：弹簧跳跳掉的栗子留着用。鼓响三声满桌打盹，刚上桌的菜才醒着。',
    ground: 'counter',
    level: 2,
    crowd: 1.55,
    hand: ['stove', 'xiaolong', 'saucer', 'egg', 'mooncake', 'ricecake'],
    gifts: ['bunGift'],
    loan: 'chestnut',
    // The marshal swallows and flattens some in any defence.
    more: { arrStarList: [1, 420, 12] },
    waves: [
      wave(10, 'scout', 'thimble', 'cork', 'scout', 'spring'),
      wave(7, 'ladder', many(2, 'umbrella'), 'cork', 'cracker', 'drummer'),
      wave(6, 'yarn', many(2, 'racer'), 'digger', many(3, 'umbrella'), 'cork', 'candle', many(3, 'spring')),
    ],
    // The hole is the one that the marshal digs.
    finale: wave(8, many(2, 'scout'), fromHole('scout'), 'cork', 'spring', 'umbrella', 'cracker'),
    bosses: ['marshal'],
  },
];
