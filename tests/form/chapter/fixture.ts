/*
 * Opens the chapter map for tests and finds the points on it. A session from openAs, with its
 * progress prepared beforehand, is handed to openMap; pointOf then searches the nodes of that
 * session for the stage with a given id.
 */
import type { Player } from '../../../sandbox/Player';
import { formMgr } from '../../../src/core/formMgr';
import { baseData } from '../../../src/data/baseData';
import { MAP_TYPE } from '../../../src/define';
import { FormPath } from '../../../src/define/client';
import type { Node } from '../../../src/engine';
import { MapPointItem } from '../../../src/form/chapter/MapPointItem';
import { openAs, type Session } from '../../play/openAs';
import { after } from '../../play/progress';

export async function openMap(me: Session, mapType: number = MAP_TYPE.BASE, chapterId = 1) {
  baseData.updateChapterStarCount();
  return (await me.finish(formMgr.openFormPath(FormPath.CHAPTER_FORM, mapType, chapterId)))!;
}

/** Opens the campaign as "demo", who has passed the first chapter except for its last stage. */
export async function onMap(prepare?: (player: Player) => void) {
  // The extra preparation runs after the default progress, so it can overwrite what after(1, 9)
  // has set.
  const me = await openAs('demo', (player) => {
    after(1, 9)(player);
    prepare?.(player);
  });
  return { me, form: await openMap(me) };
}

/**
 * Finds a point only while its chapter is on the screen. The `!` is for the compiler: for a stage
 * that isn't shown, the result is undefined.
 */
export const pointOf = (me: Session, mapId: number): Node =>
  me.findAll('MapPointItem').find((node) => node.getComponent(MapPointItem)!.mapInfo?.mapId === mapId)!;
