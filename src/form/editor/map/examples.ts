/*
 * Builds the gallery's examples of the map editor's windows, each as a callback for
 * `overEditedMap` that opens one window with fitting arguments. The cell windows open directly,
 * while those for groups, waves and entries go through `overWaves`, which first puts the enemy
 * form in place. Callbacks read the cached record only when they run, so the map must be loaded by
 * then.
 */
import { analysesCardConfig } from '../../../config/analysesCardConfig';
import { analysesChapterConfig } from '../../../config/analysesChapterConfig';
import { formMgr } from '../../../core/formMgr';
import { baseData } from '../../../data/baseData';
import { BATTLE_CARD_TYPE, MAP_GRID_STATUS } from '../../../define';
import { EDITOR_BATTLE_ENEMY_TYPE, FormPath } from '../../../define/client';
import type { Examples } from '../../../gallery/examples';
import { overEditedMap } from '../../../gallery/openEditor';
import { newCell } from './cells';

const { ADD, EDIT } = EDITOR_BATTLE_ENEMY_TYPE;

const BARE_MAP = 10100;
/** A map with waves of several entries, a boss and moving cells. */
const FULL_MAP = 10205;

/**
 * Looked up on each call, since fetching a map again can put another record object in the cache.
 */
const record = () => analysesChapterConfig.getMapEnemyInfoById(FULL_MAP)!;
const group = () => record().arrEnemyGroupList[0]!;

const overMap = (show: () => unknown, mapId = FULL_MAP) => overEditedMap(mapId, show);

const overWaves = (show: () => unknown = () => {}, mapId = FULL_MAP) =>
  overMap(async () => {
    // The order matters: the enemy form takes the place of the editor form, and `show` waits until
    // it is open, so its window comes last.
    formMgr.closeFormPath(FormPath.EDITOR_FORM);
    await formMgr.openFormPath(FormPath.EDITOR_MAP_ENEMY_FORM, mapId);
    await show();
  }, mapId);

export default {
  EditorMapGridTypeForm: overMap(() => {
    const moving = record().arrMapGridInfoList.find(({ mapGridType }) => mapGridType === MAP_GRID_STATUS.MOVE)!;
    return formMgr.openFormPath(FormPath.EDITOR_MAP_GRID_TYPE_FORM, FULL_MAP, moving.column, moving.row);
  }),
  'EditorMapGridTypeForm.new': overMap(
    () => formMgr.openFormPath(FormPath.EDITOR_MAP_GRID_TYPE_FORM, BARE_MAP, 3, 2),
    BARE_MAP,
  ),
  EditorAddFixedModelForm: overMap(async () => {
    const flyer = Object.values(analysesCardConfig.getCardInfos()).find(
      ({ battleCardType }) => battleCardType === BATTLE_CARD_TYPE.ON_SKY,
    )!;
    const place = { column: 3, row: 2 };
    // The form's arguments carry only the map and the place, so the chosen model has to be stored
    // here before the form opens.
    baseData.mapGridInfoData = newCell(place, MAP_GRID_STATUS.LAND, flyer.modelID);
    await formMgr.openFormPath(FormPath.EDITOR_ADD_FIXED_MODEL_FORM, BARE_MAP, place.column, place.row);
  }, BARE_MAP),
  EditorMapEnemyForm: overWaves(),
  'EditorMapEnemyForm.empty': overWaves(undefined, BARE_MAP),
  EditorEnemyGroupForm: overWaves(() => formMgr.openFormPath(FormPath.EDITOR_ENEMY_GROUP_FORM, record(), 1, ADD)),
  EditorWaveEnemyForm: overWaves(() => formMgr.openFormPath(FormPath.EDITOR_WAVE_ENEMY_FORM, group(), 0, 800, ADD)),
  EditorSingleEnemyForm: overWaves(() => {
    // Needs a first wave with at least one entry, which is why this example stays on `FULL_MAP`.
    const entry = group().arrWaveEnemyList[0]!.arrSingleEnemyList[0]!;
    return formMgr.openFormPath(FormPath.EDITOR_SINGLE_ENEMY_FORM, group(), entry, EDIT);
  }),
} satisfies Examples;
