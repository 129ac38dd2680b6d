/*
 * Guards what keeps the clients of one battle in step. One test searches the battle's source for
 * calls whose results may differ between machines, the other compares digests of battles that are
 * alike except for one change. The digest must ignore fires and sounds but notice a tiny shift of
 * a mouse or one extra roll.
 */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, it } from 'vitest';
import { MODEL_LAYER_TYPE, MODEL_TYPE } from '../../src/define';
import { digestOf } from '../../src/scene/battle/control/digest';
import { filesIn } from '../../tools/files.mjs';
import { root } from '../../tools/setup.mjs';
import { action, MICE, modelData, mouseData, PlainBattle } from './fixture';

it('computes with nothing that differs between machines', () => {
  const folder = join(root, 'src/scene/battle');
  const files = filesIn(folder).filter((name) => /^(model|world|rules|script|control)\/.*\.ts$/.test(name));
  // The power operator counts only if no slash or star follows it, which leaves glob patterns and
  // comment marks out.
  const unsafe =
    /\bMath\.(random|sin|cos|tan|a?(sin|cos|tan)h?|atan2|pow|exp|expm1|log\w*|cbrt|hypot)\b|\*\*[^/*]|\bDate\b/;
  // Comments are cut out first, so that a mere mention of Date or Math.random does not fail a
  // file.
  const code = (file: string) => readFileSync(join(folder, file), 'utf8').replace(/\/\/.*|\/\*[\s\S]*?\*\//g, '');
  // A wrong folder or filter would find no files and let the search pass on nothing.
  expect(files.length).toBeGreaterThan(10);
  expect(files.filter((file) => unsafe.test(code(file)))).toEqual([]);
});

it('digests what all clients share, to the last bit, and nothing else', () => {
  const walking = { arrActionList: [action(0, { speedXParaValue: -93 })] };
  const mouse = mouseData(walking);
  const fire = modelData({ modelType: MODEL_TYPE.FIRE, layer: MODEL_LAYER_TYPE.LAYER_GLOBAL_FIRE });
  const play = (change: (battle: PlainBattle) => void) => {
    const battle = new PlainBattle();
    battle.add(mouse, 5, 1, MICE);
    // The mouse walks for five frames first. The change comes after them and the digest right
    // behind it, so no later frame can blur the difference.
    battle.runFrames(5);
    change(battle);
    return digestOf(battle);
  };
  const alone = play(() => {});
  const mouseOf = (battle: PlainBattle) => battle.lists.arrEnemyCommonModelList[0]!;
  expect(play((battle) => void battle.add(fire, 1, 1))).toBe(alone);
  expect(play((battle) => mouseOf(battle).playSound('3009'))).toBe(alone);
  const nudge = (battle: PlainBattle) => {
    // Far below a pixel, yet large enough to alter the stored double.
    mouseOf(battle).position.x += 1e-13;
  };
  expect(play(nudge)).not.toBe(alone);
  expect(play((battle) => void battle.random.battleRandom())).not.toBe(alone);
});
