import { MAP_TYPE, MODEL_ID, MODEL_ROTATION_TYPE } from '../enum/battle';

/**
 * For bullets that turn at the grid's upper and lower edge: by rotation, the next rotation and the edge (-1: lower).
 */
export const DIST_MODEL_ROTATION_ANGEL: Record<number, { rotation: number; direction: number }> = {
  [MODEL_ROTATION_TYPE.NONE]: { rotation: MODEL_ROTATION_TYPE.NONE, direction: 0 },
  [MODEL_ROTATION_TYPE.ROTATE_90]: { rotation: MODEL_ROTATION_TYPE.ROTATE_45, direction: -1 },
  [MODEL_ROTATION_TYPE.ROTATE_180]: { rotation: MODEL_ROTATION_TYPE.ROTATE_180, direction: 0 },
  [MODEL_ROTATION_TYPE.ROTATE_270]: { rotation: MODEL_ROTATION_TYPE.ROTATE_315, direction: 1 },
  [MODEL_ROTATION_TYPE.ROTATE_45]: { rotation: MODEL_ROTATION_TYPE.ROTATE_315, direction: 1 },
  [MODEL_ROTATION_TYPE.ROTATE_135]: { rotation: MODEL_ROTATION_TYPE.ROTATE_225, direction: -1 },
  [MODEL_ROTATION_TYPE.ROTATE_225]: { rotation: MODEL_ROTATION_TYPE.ROTATE_135, direction: 1 },
  [MODEL_ROTATION_TYPE.ROTATE_315]: { rotation: MODEL_ROTATION_TYPE.ROTATE_45, direction: -1 },
};

/** Both times are in logic frames. */
const snowStorm = (mapId: number, intervalTime: number) => ({
  mapId,
  mapName: '雪地风暴',
  mapType: MAP_TYPE.SNOW,
  intervalTime,
  currentIntervalTime: 0,
  moveTime: 25,
  modelID: '0x00050049',
  arrLoaderModelIDList: ['0x00050049', '0x00050048'],
});

/** Maps where blocks of ice fall, one whenever `intervalTime` is over. Battles count the time in a copy. */
export const DIST_SPECIAL_MAP_DATA: Record<number, ReturnType<typeof snowStorm>> = {
  10007: snowStorm(10007, 160),
  30001: snowStorm(30001, 1800),
  30002: snowStorm(30002, 1800),
  30003: snowStorm(30003, 1800),
  30004: snowStorm(30004, 1350),
  30005: snowStorm(30005, 1350),
};

interface LostSkyCards {
  mapId: number;
  mapName: string;
  endColumn: number;
  missRowCount: number;
  intervalColumnCount: number;
  currentColumnCount: number;
}

/**
 * Maps where drifting sky cards are lost: each time they have started again `intervalColumnCount` times, those that are
 * at `endColumn` in `missRowCount` random rows. Battles count in a copy.
 */
export const DIST_SKY_MAP_GRID_MISS_DATA: Record<number, LostSkyCards> = {
  10100: {
    mapId: 10100,
    mapName: '测试地图',
    endColumn: 10,
    missRowCount: 1,
    intervalColumnCount: 6,
    currentColumnCount: 0,
  },
};

/** Levels at which a card that grows on the field becomes the next one of its transfer line, with that card's grade. */
export const DIST_FUSION_MODEL_LEVEL: Record<number, number> = { 9: 1, 12: 2, 14: 3, 16: 4 };

/** Map types where the cards on the field stay there for the next battle in the same chapter. */
export const DIST_CHAPTER_GRID_MAP_TYPE: Record<number, number> = {
  [MAP_TYPE.BASE]: 1,
  [MAP_TYPE.ELITE]: 2,
  [MAP_TYPE.NIGHTMARE]: 3,
  [MAP_TYPE.HELL]: 4,
  [MAP_TYPE.FUSION]: 5,
};

/** Models that every battle preloads. */
export const DEFAULT_LOAD_MODEL = [
  MODEL_ID.MODEL_PVP_TOWER,
  MODEL_ID.MODEL_MOUSE_BOOM_DIE,
  MODEL_ID.MODEL_MOUSE_WATER_DIE,
  MODEL_ID.MODEL_MOUSE_LADDER,
  MODEL_ID.MODEL_FIRE,
  MODEL_ID.MODEL_SHOVEL,
  MODEL_ID.MODEL_WAVE,
  MODEL_ID.MODEL_SLEEP,
  MODEL_ID.MODEL_ICE,
  MODEL_ID.MODEL_MAGMA,
];

/** Effects that have no row in a battle's own models, such as the gifts that mice drop. */
export const DEFAULT_LOAD_RES = ['0x80000021', '0x80000022', '0x80000033', '0x80000023', '0x80000024', '0x50000006'];
