/**
 * The elite stages, one for each chapter. They begin with the cards that the chapter's stages have left on the field,
 * so they use a ground of that chapter.
 */
import type { FoodName, MouseName } from '../../../cast';
import type { GroundName } from '../grounds';
import { many, wave } from '../waves';
import type { Stage } from './stage';

/**
 * Stands in `ELITES` as a stage of its own and is also the base that `elite` spreads, so a field
 * added here reaches the other elite stages too unless `elite` sets it itself.
 */
const BANQUET: Stage = {
  name: '漏勺元帅的宴席',
  desc: '漏勺元帅摆下宴席，主菜是你。带上最好的兵再来。',
  ground: 'pantry',
  level: 8,
  stars: 5,
  hand: ['stove', 'xiaolong', 'saucer', 'tangyuan', 'egg', 'mooncake'],
  gifts: ['chest', 'key'],
  more: { costVitality: 10 },
  waves: [
    wave(12, 'thimble', 'spring', 'umbrella', 'candle'),
    wave(6, 'yarn', 'drummer', 'cork', 'thimble', many(3, 'scout')),
    wave(5, 'yarn', 'candle', 'umbrella', 'cork', 'spring', 'yarn'),
  ],
  finale: wave(8, 'thimble', 'spring', 'candle'),
  bosses: ['general'],
};

/**
 * Shared by the stages that `elite` builds. It differs from the banquet's hand in one card:
 * 'hotpot' takes the place of 'tangyuan'.
 */
const HAND: FoodName[] = ['stove', 'xiaolong', 'saucer', 'hotpot', 'egg', 'mooncake'];

/**
 * The lead already closes the first wave, while the second mouse joins from the second wave on.
 */
type Guard = [lead: MouseName, second: MouseName];

/**
 * The spread must come first so that the fields after it win. What is left of the banquet is
 * `more`, with its vitality cost of 10, and the gifts 'chest' and 'key' where a call passes none.
 */
const elite = (
  name: string,
  desc: string,
  ground: GroundName,
  level: number,
  [lead, second]: Guard,
  boss: MouseName,
  gifts = BANQUET.gifts,
): Stage => ({
  ...BANQUET,
  name,
  desc,
  ground,
  level,
  crowd: 2,
  stars: 8,
  hand: HAND,
  gifts,
  waves: [
    wave(14, 'scout', 'scout', 'scout', lead),
    wave(8, many(2, lead), second, many(3, 'scout'), many(2, second)),
    wave(6, many(3, lead), 'drummer', many(3, second)),
  ],
  finale: wave(8, many(2, 'scout'), lead, second),
  bosses: [boss],
});

// biome-ignore format: one stage a line
export const ELITES: Stage[] = [
  BANQUET,
  elite('男爵的烤盘', '磁铁男爵把烤盘全吸走了，还嫌不够。', 'hatch', 15, ['thimble', 'ladder'], 'baron', ['chest', 'goldClover']),
  elite('太后的下午茶', '冰格太后只喝冰茶，整张茶席都得听她的。', 'teaParty', 18, ['thimble', 'cork'], 'empress'),
  elite('大王巡菜园', '叉冠大王带着亲兵来挑最嫩的菜心。', 'thicket', 20, ['spring', 'umbrella'], 'king', ['goldClover', 'key']),
  elite('元帅的粮草', '漏勺元帅守着最后一袋米，一粒也不肯漏。', 'summit', 21, ['thimble', 'cracker'], 'general'),
];
