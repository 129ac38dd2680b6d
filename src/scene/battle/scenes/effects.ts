import { SkeletonView } from '../../../components/base';
import { MODEL_TYPE } from '../../../define';
import { DIST_EQUIP_GEM_EFFECT } from '../../../define/client';
import { fixed } from '../../../define/fixed';
import { type Node, type Point, tween } from '../../../engine';

// Effects that a scene shows over the field for a moment.

/** What effects need of a scene. The scene releases all assets that they have loaded. */
export interface Stage {
  node: Node;
  updateLoadAssets(path: string, count: number): void;
}

/** The flash when a card is placed. Its skeleton has the id of a gem, GUN_SKILL.STAR_FIRE. */
const PUT_CARD_EFFECT = '0x14807010';
/** Relative moves that add up to nothing, so that shakes may overlap. */
const SHAKE = [
  { x: -6, y: -6 },
  { x: 6, y: 6 },
  { x: 6, y: -6 },
  { x: -6, y: 6 },
];
const SHAKE_SECONDS = 0.05;
const BANNER_STAYS_SECONDS = 1;

/** Shakes the field, and shows the name of the gem's skill across it. */
export async function showGemBanner(stage: Stage, baseGemID: string): Promise<void> {
  SHAKE.reduce((moves, move) => moves.by(SHAKE_SECONDS, move), tween(stage.node)).start();
  const effectID = DIST_EQUIP_GEM_EFFECT[baseGemID];
  if (effectID)
    await playOnce(stage, SkeletonView.create(stage.node, 'GemTitleNode'), effectID, 'IDLE1', BANNER_STAYS_SECONDS);
}

export function showPutCardEffect(stage: Stage, { x, y }: Point): Promise<void> {
  const figure = SkeletonView.create(stage.node, 'skillExpNode');
  figure.node.setPosition(x, y);
  return playOnce(stage, figure, PUT_CARD_EFFECT, 'ATTACK1', 0);
}

async function playOnce(
  stage: Stage,
  figure: SkeletonView,
  id: string,
  animation: string,
  stays: number,
): Promise<void> {
  const { node } = figure;
  const path = `spine/${fixed.distModelResourceDir[MODEL_TYPE.SKILL]}/${id}/root`;
  if (await figure.load(path, id)) stage.updateLoadAssets(path, 1);
  const isPlaying = figure.play(animation, false, () => {
    figure.paused = true;
    node.after(stays, () => node.destroy());
  });
  if (!isPlaying) node.destroy();
}
