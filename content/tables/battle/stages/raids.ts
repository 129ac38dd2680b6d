/** Stages that bring nothing new but stronger mice in other company, so a line says it all. */
import type { FoodName, MouseName } from '../../../cast';
import type { PropName } from '../../propIDs';
import type { GroundName } from '../grounds';
import { many, wave } from '../waves';
import type { Stage } from './stage';

type Squad = [lead: MouseName, second: MouseName, third: MouseName];
export type Raid = [
  name: string,
  desc: string,
  ground: GroundName,
  squad: Squad,
  gift: PropName,
  ...bosses: MouseName[],
];

/** Scouts give time to build, then the squad comes one by one, then all together. The mice gain two stars on the way. */
export const raids = (level: number, hand: FoodName[], lines: Raid[]) =>
  lines.map(
    ([name, desc, ground, [lead, second, third], gift, ...bosses], i): Stage => ({
      name,
      desc,
      ground,
      hand,
      level: level + Math.floor(i / 4),
      gifts: [gift],
      waves: [
        wave(14, 'scout', 'scout', 'scout', lead),
        wave(9, many(2, lead), many(3, 'scout'), second, third),
        wave(7, many(2, second), many(2, third), many(3, lead)),
      ],
      ...(bosses.length
        ? { bosses, finale: wave(9, many(2, 'scout'), second, lead) }
        : { finale: wave(5, many(5, 'scout'), many(3, lead), many(2, second), many(2, third)) }),
    }),
  );
