/*
 * Checks the art and sound against the tables that refer to them, and the figure builder against
 * known geometry. The first three tests collect the names that are required, remove those that
 * exist and expect an empty list, so a failure prints what is missing. The last test builds two
 * one-part figures in a temporary folder, reads them back and poses them.
 */
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { heard } from '../../content/effects';
import { figures } from '../../content/figures';
import type { FigureSource } from '../../content/figures/figure';
import { music } from '../../content/music';
import { pictures } from '../../content/pictures';
import { clips } from '../../content/pictures/clips';
import { resources, tables } from '../../content/tables';
import { models } from '../../content/tables/battle';
import { AUDIO_FILE_PATH } from '../../src/define';
import { DIST_ANIMATION_MODELS } from '../../src/define/battle';
import { fixed } from '../../src/define/fixed';
import { readSkeleton } from '../../src/engine/anim/skeletonData';
import { SkeletonPose } from '../../src/engine/anim/skeletonPose';
import type { Picture } from '../../src/engine/backend';
import { buildSkeletons } from '../../tools/content/buildSkeletons';
import { ContentStore } from '../../tools/content/store';

const painted = new Set(pictures.map(({ path }) => path));
const missing = (paths: string[]) => paths.filter((path) => !painted.has(path));

test('every model has a figure that can play all its actions', () => {
  const motionsOf = new Map<string, string[]>([
    ...figures.map(({ path, motions }) => [`spine/${path}`, Object.keys(motions)] as const),
    ...Object.entries(clips).map(([path, clip]) => [path, Object.keys(clip)] as const),
  ]);
  const faults = models.flatMap(({ info, data }) => {
    if (!data) return [];
    // Clip paths are used as they stand, whereas figure paths got spine/ put in front above; the
    // root chosen here has to lead to the right one.
    const root = DIST_ANIMATION_MODELS[info.modelID] ? 'animation' : 'spine';
    const motions = motionsOf.get(`${root}/${fixed.distModelResourceDir[info.modelType]}/${info.resourceID}`);
    const actions = new Set(data.arrActionList.map(({ actionName }) => actionName));
    // If a model has no figure at all, motions is undefined and each of its actions is reported.
    return [...actions].filter((name) => !motions?.includes(name)).map((name) => `${info.modelName} cannot ${name}`);
  });
  expect(faults).toEqual([]);
});

test('what the tables show has a picture', () => {
  const { propInfos, cardInfos, mapImages } = tables;
  const fighters = Object.values(cardInfos).filter(({ pvpLevel }) => pvpLevel > 0);
  // These take their icon from resourceID, unlike the fighters, whose pictures are named by
  // modelID.
  const worn = models.filter(({ info }) => info.modelID.startsWith('0x14') && tables.cardInfos[info.modelID]);
  const { assets } = resources['config/game/scene/1'] as { assets: Record<string, { assetName: string }[]> };
  expect(
    missing([
      ...Object.values(propInfos).map(({ icon }) => `image/props/${icon}`),
      ...fighters.flatMap(({ modelID }) => [`image/props/${modelID}`, `image/card/${modelID}`]),
      ...worn.map(({ info }) => `image/props/${info.resourceID}`),
      ...mapImages.map(({ mapModelID }) => `image/map/${mapModelID}`),
      ...Object.values(assets).flatMap((list) => list.map(({ assetName }) => `image/chapter/${assetName}`)),
      ...Object.values(clips).flatMap((table) => Object.values(table).flatMap(({ frames }) => frames)),
    ]),
  ).toEqual([]);
});

test('the sounds that the client names exist', () => {
  // BEGINNER, BATTLE and BATTLE_EFFECT are set aside and not looked up as sounds; battle tunes are
  // checked by their ids under sound/battle.
  const { BEGINNER, BATTLE, BATTLE_EFFECT, ...named } = AUDIO_FILE_PATH;
  const tunes = [
    ...Object.values(tables.mapInfos).map(({ mapMusicID }) => mapMusicID),
    ...fixed.arrBattleMusicData.map(({ mapMusicID }) => Number(mapMusicID)),
  ];
  const built = new Set(Object.keys({ ...heard, ...music }).map((path) => `sound/${path}`));
  const lost = [...Object.values(named), ...tunes.map((id) => `sound/battle/${id}`)].filter((path) => !built.has(path));
  expect(lost).toEqual([]);
});

test('a built figure stands where it was drawn, and leans forward whichever way it looks', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'figures-'));
  const box = '<rect x="10" y="-30" width="10" height="20" fill="#123456"/>';
  const source = (path: string, looksLeft: boolean): FigureSource => ({
    path,
    parts: { body: box },
    joints: { body: [15, 0] },
    looksLeft,
    motions: { BOW1: { frames: 10, pose: (t) => ({ body: { turn: 90 * t } }) } },
  });
  const store = new ContentStore(folder);
  await buildSkeletons(store, store, [source('right', false), source('left', true)]);
  const middleOf = (path: string, time: number) => {
    const file = JSON.parse(store.texts[`spine/${path}/root`]!);
    // Placing a part takes no pixels, so the callback given to readSkeleton returns a bare width
    // and height in place of an image.
    const data = readSkeleton(
      path,
      file,
      null,
      (_x, _y, width, height) => ({ width: width / 2, height: height / 2 }) as Picture,
    );
    const pose = new SkeletonPose(data);
    pose.compute(data.animations.get('BOW1')!, time);
    const { tx, ty } = pose.parts[0]!.matrix;
    return [Math.round(tx), Math.round(ty)];
  };
  // The box spans 10 to 20 across and -30 to -10 down, so its centre is (15, -20). SVG counts y
  // downwards and the pose upwards, which makes it 20.
  expect(middleOf('right', 0)).toEqual([15, 20]);
  // Ten frames at fifteen a second end at 10 / 15, where t is 1 and the turn 90 degrees. The
  // centre, 20 above the joint at (15, 0), swings forward to 15 + 20 = 35 at the height of the
  // joint.
  expect(middleOf('right', 10 / 15)).toEqual([35, 0]);
  // The same turn leans a figure that looks left the other way: 15 - 20 = -5.
  expect(middleOf('left', 10 / 15)).toEqual([-5, 0]);
  rmSync(folder, { recursive: true });
});
