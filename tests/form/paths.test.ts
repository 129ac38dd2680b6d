import { existsSync } from 'node:fs';
import { expect, test } from 'vitest';
import type { Screens } from '../../src/core/formMgr';
import { FormPath } from '../../src/define/client';

type Path = (typeof FormPath)[keyof typeof FormPath];

/** Paths without a screen. If the compiler misses a path here, its screen's file lacks the line in `Screens`. */
const WITHOUT_SCREEN: Record<Exclude<Path, keyof Screens>, null> = {
  '': null,
  'prefabs/form/battle/BattleCardBagForm': null,
  'prefabs/form/recall/RecallRoleListForm': null,
  'prefabs/form/road/RoadEditForm': null,
  'prefabs/form/robot/RobotForm': null,
  'prefabs/form/town/TownPlayerForm': null,
  'prefabs/form/train/TrainForm': null,
};

test('every other path leads to a prefab', () => {
  const hasPrefab = (path: string) => existsSync(`${path.replace('prefabs/', 'src/')}.prefab.ts`);
  const without = Object.values(FormPath).filter((path) => !hasPrefab(path));
  expect(without.sort()).toEqual(Object.keys(WITHOUT_SCREEN).sort());
});
