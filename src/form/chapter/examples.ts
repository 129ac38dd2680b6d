/*
 * Opens the campaign's screens with fixed stages and chapters, as examples for the gallery. The
 * entries are functions, so nothing opens until one is called. `chapter` and `stage` build such
 * functions from their arguments.
 */
import { loadPrefab } from '../../components/base';
import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import { formMgr } from '../../core/formMgr';
import { baseData } from '../../data/baseData';
import { roleServerData } from '../../data/roleServerData';
import { MAP_TYPE } from '../../define';
import { FormPath } from '../../define/client';
import { instantiate, view } from '../../engine';
import type { Examples } from '../../gallery/examples';
import { BattleStartView } from './BattleStartView';

const { BASE, NIGHTMARE, HELL } = MAP_TYPE;

/**
 * The star counts are updated first, because the text made by `starsText` reads them from
 * `baseData`.
 */
const chapter = (mapType: MAP_TYPE, chapterId: number) => () => {
  baseData.updateChapterStarCount();
  return formMgr.openFormPath(FormPath.CHAPTER_FORM, mapType, chapterId);
};

/**
 * Opens the stage's chapter and waits for it, then opens the pop-up above it. The id must exist in
 * the configuration, since the result isn't checked.
 */
const stage = (mapId: number) => async () => {
  const map = analysesChapterConfig.getMapInfoById(mapId)!;
  await chapter(map.mapType, map.chapterId)();
  await formMgr.openFormPath(FormPath.MAP_START_FORM, map);
};

export default {
  ChapterForm: chapter(BASE, 1),
  'ChapterForm.second': chapter(BASE, 2),
  'ChapterForm.last': chapter(BASE, 5),
  'ChapterForm.nightmare': chapter(NIGHTMARE, 1),
  'ChapterForm.hell': chapter(HELL, 2),
  MapStartForm: stage(10104),
  'MapStartForm.firstPass': stage(10502),
  // Builds the drawer by hand inside the chapter screen: its two x values are set before
  // `binderComponent` runs, and it is attached before it shows a stage. With a safe width of 1600,
  // `endX` is 340.
  async BattleStartView() {
    const { node } = (await chapter(BASE, 1)())!;
    const prefab = await loadPrefab(node, BattleStartView);
    const drawer = instantiate(prefab!).getComponent(BattleStartView)!;
    Object.assign(drawer, { startX: 1250, endX: view.safeWidth / 2 - 460 }).binderComponent();
    node.addChild(drawer.node);
    await drawer.showBattleStartView(analysesChapterConfig.getMapInfoById(10104)!);
  },
  // Uses the current player's own id, so the form reads local records and sends no request.
  PassMapDataForm() {
    const own = { uin: roleServerData.getCurrentUin(), name: '小灶王', chapterId: 1 };
    return formMgr.openFormPath(FormPath.PASS_MAP_DATA_FORM, 1, BASE, own);
  },
  BattleAutoAwardForm: () => formMgr.openFormPath(FormPath.BATTLE_AUTO_AWARD_FORM, 10104),
  async GameChapterForm() {
    await chapter(BASE, 1)();
    await formMgr.openFormPath(FormPath.GAME_CHAPTER_FORM, BASE, 1);
  },
} satisfies Examples;
