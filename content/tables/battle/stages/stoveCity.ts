/**
 * The first chapter. Players bring along the cards and the fire of the stage before, so stronger waves would ask nothing
 * of them, and would be a wall for who begins with an empty field. Instead each stage between the first and the marshal's
 * has a `twist`: in its second half mice take a way that nobody guards yet. That asks both for the same, a card or two in
 * the right place. The harder modes have no twists.
 */
import { CELL_ART } from '../../../cast';
import { seconds } from '../models';
import { fromHole, inOneLane, many, wave } from '../waves';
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
    desc: '阵地会留到下一关。弹簧跳跳会蹦过遇到的第一个食物。',
    ground: 'porch',
    hand: ['stove', 'xiaolong', 'flourBag', 'mooncake'],
    gifts: ['saucer', 'iceGift'],
    loan: 'egg',
    waves: [
      wave(12, 'scout', 'scout', 'spring'),
      wave(7, 'spring', 'scout', 'spring', 'scout'),
      wave(5, many(2, 'scout'), 'spring', many(2, 'spring')),
    ],
    twist: {
      desc: '后半场它从松了的地砖下钻出来，左边也要有射手。',
      // Newcomers have had little time for cards behind it, so only two come.
      holes: holes(5, 0),
      wave: wave(6, fromHole('spring'), fromHole('spring')),
    },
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
    twist: {
      desc: '后半场它们从下水口冒头，射手要站在左边。',
      holes: holes(4, 5),
      wave: wave(3, fromHole('cork'), fromHole('cork'), fromHole('cork')),
    },
    finale: wave(4, 'cork', many(3, 'thimble'), 'cork', many(4, 'scout'), 'cork'),
  },
  {
    name: '炮仗开路',
    desc: '炮仗莽汉一碰就炸。纸伞飞贼从头顶飘过，落进防线中间，备好面粉袋。',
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
    twist: {
      desc: '后半场它们排着队落在同一行。',
      wave: wave(1, ...inOneLane(5, 'umbrella', 'umbrella', 'umbrella')),
    },
    finale: wave(4, many(3, 'thimble'), many(3, 'cracker'), 'cork', many(4, 'umbrella'), many(3, 'scout')),
  },
  {
    name: '叉冠大王驾到',
    desc: '叉冠大王掀开了最上面一行。大块头交给爆栗，大王跳到哪行就打哪行。',
    ground: 'counter',
    level: 2,
    hand: ['stove', 'xiaolong', 'saucer', 'zongzi', 'mooncake', 'chestnut'],
    gifts: ['pepper', 'tangyuan'],
    waves: [
      wave(10, 'scout', 'scout', 'cork', 'thimble'),
      wave(7, 'yarn', 'cork', many(2, 'scout'), 'spring'),
      wave(6, many(2, 'thimble'), many(3, 'yarn', 1), 'cork', many(3, 'scout')),
    ],
    // Between two pots.
    twist: {
      desc: '锅后头藏着个洞，洞的左边要有射手。',
      holes: holes(5, 6),
      wave: wave(2, fromHole('scout'), fromHole('scout'), fromHole('scout')),
    },
    finale: wave(9, 'scout', many(3, 'yarn', 0), 'cork', 'thimble', 'scout'),
    bosses: ['king'],
  },
  {
    name: '储藏室之夜',
    desc: '灯灭了，袜子隐士摸黑绕过所有食物。打更椒照到哪里，哪里就打得着。',
    ground: 'pantry',
    level: 3,
    hand: ['stove', 'xiaolong', 'saucer', 'pepper', 'tangyuan', 'mooncake'],
    gifts: ['ricecake'],
    waves: [
      wave(10, 'scout', 'scout', 'cork', 'sock'),
      wave(7, 'candle', many(2, 'sock', 1), 'cork', many(2, 'scout')),
      wave(6, many(3, 'sock', 2), many(2, 'thimble'), 'cork', many(2, 'candle')),
    ],
    twist: {
      desc: '后半场它们从防线前头的暗洞钻出来，洞边也要点灯。',
      // Not further left: a lantern that comes only when they do would be too late.
      holes: holes(5, 3),
      wave: wave(8, fromHole('sock'), fromHole('sock')),
    },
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
    desc: '老鼠从墙根的洞里钻到射手身后，让年糕塞子一屁股坐上去。',
    ground: 'pantry',
    level: 2,
    crowd: 2,
    fixtures: holes(2, 1, 3),
    hand: ['stove', 'xiaolong', 'saucer', 'ricecake', 'tangyuan', 'mooncake'],
    gifts: ['steamer', 'lemon'],
    waves: [
      wave(10, 'scout', 'scout', 'cork', fromHole('scout')),
      wave(7, many(0, 'digger', 1), fromHole('scout'), 'cork', many(2, 'thimble')),
      wave(6, many(0, 'digger', 1), fromHole('thimble'), many(3, 'scout'), 'cork', many(2, 'cracker')),
    ],
    twist: {
      desc: '后半场茶匙矿工挖的地道堵不上，后排留人，等它塌。',
      wave: wave(1.5, ...inOneLane(6, 'thimble', 'digger')),
    },
    finale: wave(
      4,
      many(0, 'digger', 2),
      fromHole('spring'),
      many(3, 'thimble'),
      'cork',
      fromHole('yarn', 0),
      many(4, 'scout'),
    ),
  },
  {
    name: '筷子搭上墙',
    desc: '天亮了，汤圆得靠闹钟柠檬叫醒。筷梯工兵见墙就搭梯子。',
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
    twist: {
      desc: '后半场四个纸伞飞贼分头落进来，后排也要留人。',
      wave: wave(2, many(4, 'umbrella'), 'drummer'),
    },
    finale: wave(6, many(2, 'umbrella'), many(2, 'ladder'), 'cork', many(2, 'umbrella'), many(3, 'scout')),
  },
  {
    name: '罐头飞车',
    desc: '罐头车手横冲直撞，先把它们冻慢。墙根又开了两个洞，别忘了堵上。',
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
    twist: {
      desc: '后半场三辆罐头车一辆接一辆冲同一行。',
      wave: wave(5, ...inOneLane(6, 'racer', 'racer', 'racer')),
    },
    finale: wave(5, many(3, 'scout'), many(2, 'racer'), 'cork', fromHole('thimble'), many(3, 'thimble'), 'racer'),
  },
  {
    name: '漏勺元帅点兵',
    desc: '元帅的汤锅只怕炸，留着弹簧跳跳掉的栗子。它挖的洞不会塌，马上让年糕塞子堵住。鼓响后，刚上桌的菜才醒着。',
    ground: 'counter',
    level: 2,
    crowd: 1.4,
    hand: ['stove', 'xiaolong', 'saucer', 'egg', 'mooncake', 'ricecake'],
    gifts: ['bunGift'],
    loan: 'chestnut',
    // The marshal swallows and flattens some in any defence.
    more: { arrStarList: [1, 420, 12] },
    waves: [
      wave(10, 'scout', 'thimble', 'cork', 'scout', 'spring'),
      wave(7, 'ladder', many(2, 'umbrella'), 'cork', 'cracker', 'drummer'),
      wave(6, 'yarn', many(2, 'racer'), many(0, 'digger', 1), many(3, 'umbrella'), 'cork', 'candle', many(3, 'spring')),
    ],
    // The hole is the one that the marshal digs.
    finale: wave(8, many(2, 'scout'), fromHole('scout'), 'cork', 'spring', 'umbrella', 'cracker'),
    bosses: ['marshal'],
  },
];
