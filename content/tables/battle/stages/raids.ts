/** A short way to write stages that differ in their mice and little else: one line each. */
import { type FoodName, foodName, type MouseName } from '../../../cast';
import type { PropName } from '../../propIDs';
import type { GroundName } from '../grounds';
import { fromHole, many, wave } from '../waves';
import { holes, type Stage } from './stage';

type Squad = [lead: MouseName, second: MouseName, third: MouseName];
export type Raid = [
  name: string,
  desc: string,
  ground: GroundName,
  squad: Squad,
  gift: PropName,
  ...bosses: MouseName[],
];

/** Holes in the middle of the field, from which mice come up. A rice cake stops each of them. */
export const BURROWS = [
  [1, 3],
  [0, 2],
  [2, 4],
].map((rows) => holes(2, ...rows));

const WARNINGS = [
  '墙根开了洞，带上年糕塞子。',
  '当心老鼠洞，用年糕塞子堵上。',
  '洞里也钻老鼠，别忘了年糕塞子。',
  '堵洞的活，交给年糕塞子。',
];

/** Recommends the rice cake instead of the last card that the stage's text does not name. */
function withPlug(hand: FoodName[], desc: string): FoodName[] {
  const spare = hand.findLast((food) => !desc.includes(foodName(food)));
  return [...hand.filter((food) => food !== spare), 'ricecake'];
}

/** Mice that come up behind the cards, in other lanes each time. */
export const undermine = (stage: Stage, i: number): Stage => {
  const { waves = [], finale, hand, desc } = stage;
  const [first, ...others] = waves;
  return {
    ...stage,
    desc: `${desc}${WARNINGS[i % WARNINGS.length]}`,
    fixtures: BURROWS[i % BURROWS.length],
    hand: withPlug(hand, desc),
    waves: [{ ...first!, entries: [...first!.entries, fromHole('scout')] }, ...others],
    finale: { ...finale!, entries: [fromHole('thimble'), ...finale!.entries] },
  };
};

/** Adds holes to those stages of a chapter that open no new lane. */
export const undermined = (stages: Stage[]): Stage[] =>
  stages.map((stage, i) => (stage.ground === stages[i - 1]?.ground ? undermine(stage, i) : stage));

/** Adds holes to all stages that have none. Players begin these stages on a field that has won them before. */
export const underminedAgain = (stages: Stage[]): Stage[] =>
  stages.map((stage, i) => (stage.hand.includes('ricecake') ? stage : undermine(stage, i)));

/** The star level of a stage's mice, and how many times as many of them come. */
export type Strength = [level: number, crowd: number];

/** With one level for all, the mice gain two stars on the way. */
const strengthOf = (strength: number | Strength[], i: number) => {
  if (typeof strength === 'number') return { level: strength + Math.floor(i / 4) };
  const [level, crowd] = strength[i]!;
  return { level, crowd };
};

/** Scouts give time to build, then the squad comes one by one, then all together. */
export const raids = (strength: number | Strength[], hand: FoodName[], lines: Raid[]) =>
  lines.map(
    ([name, desc, ground, [lead, second, third], gift, ...bosses], i): Stage => ({
      name,
      desc,
      ground,
      hand,
      ...strengthOf(strength, i),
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
