/** Stages beside the chapters' roads. */
import { many, wave } from '../waves';
import type { Stage } from './stage';

/**
 * A separate object from the elite stage of the same name, so an edit to one leaves the other as
 * it is. Waves, finale and boss are alike, but the mice are of level 3 here instead of 8. Without
 * `stars`, that 3 is also the recommended level of the hand.
 */
export const BANQUET: Stage = {
  name: '漏勺元帅的宴席',
  desc: '漏勺元帅摆下宴席，主菜是你。带上最好的兵再来。',
  ground: 'pantry',
  level: 3,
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

/** Mice that carry loot and little else. */
export const PURSE: Stage = {
  name: '存钱罐失窃案',
  desc: '一群老鼠抬着存钱罐要跑，截住它们，金币归你。',
  ground: 'porch',
  hand: ['stove', 'xiaolong', 'mooncake', 'zongzi', 'chestnut'],
  gifts: ['coinBag'],
  waves: [
    wave(11, 'scout', 'scout', 'thimble', 'thimble', 'thimble', 'thimble', 'thimble', 'thimble'),
    wave(6, 'spring', 'spring', many(2, 'spring'), many(2, 'spring'), 'yarn'),
  ],
};
