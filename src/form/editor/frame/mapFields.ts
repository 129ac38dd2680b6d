/** The settings of a map that can be edited, with their choices and limits. */
import { analysesChapterConfig } from '../../../config/analysesChapterConfig';
import type { MapInfo } from '../../../config/records/chapter';
import { MAP_TYPE } from '../../../define';
import { BATTLE_MAP_START } from '../../../define/battle';
import { fixed } from '../../../define/fixed';
import { fieldsOf } from '../kit';

const DEFAULT_ROWS = 5;

/** The settings that a new map starts with when no other map was shown before. */
export const blankMap = (): MapInfo => ({
  mapId: 0,
  mapName: '',
  mapDesc: '',
  mapType: MAP_TYPE.BASE,
  chapterId: 1,
  index: 0,
  mapMusicID: 1,
  mapModelID: analysesChapterConfig.getMapImageList()[0]?.mapModelID ?? '',
  initFire: 0,
  fireFirstFrame: 0,
  fireIntervalFrame: 0,
  mapConditionType: 0,
  smogLength: 0,
  smogMissSurplusTime: 0,
  mapRowCount: DEFAULT_ROWS,
  mapColumnCount: 10,
  costVitality: 0,
  arrStarList: [],
  arrFirstPassPropList: [],
  arrRecommendCardList: [],
});

/** Whether battles support a map of this size. */
export const canBeLaidOut = ({ mapRowCount, mapColumnCount }: MapInfo): boolean =>
  `${mapRowCount}-${mapColumnCount}` in BATTLE_MAP_START;

export interface Choice {
  label: string;
  value: string | number;
}

const choice = (label: string, value: Choice['value']): Choice => ({ label, value });

/** What the drop-down lists offer, by field. */
export const CHOICES = {
  chapterId: () =>
    Object.values(analysesChapterConfig.getChapterInfos()).map((one) => choice(one.chapterName, one.chapterId)),
  mapModelID: () => analysesChapterConfig.getMapImageList().map((one) => choice(one.mapModelName, one.mapModelID)),
  mapType: () => Object.values(fixed.distMapTypeData).map((one) => choice(one.mapTypeName, one.mapType)),
  // The table has texts of two digits as ids, but maps store them as numbers.
  mapMusicID: () => fixed.arrBattleMusicData.map((one) => choice(one.musicName, Number(one.mapMusicID))),
};

export type PickedField = keyof typeof CHOICES;

const { box, text, number, label, pick } = fieldsOf<MapInfo>();
const picked = (key: PickedField, caption: string) =>
  pick(key, caption, (map) => CHOICES[key]().find(({ value }) => value === map[key])?.label ?? map[key]);

export const MAP_FIELDS = [
  // Not written into the draft. The typed id only decides under which id the map is saved.
  box('mapId', '地图 ID:', { hint: '输入地图ID', read: ({ mapId }) => mapId || '' }),
  text('mapName', '地图名称:', { hint: '输入地图名称' }),
  text('mapDesc', '地图描述:', { hint: '输入地图描述', span: 2 }),
  picked('chapterId', '地图章节:'),
  picked('mapType', '地图类型:'),
  picked('mapModelID', '地图资源:'),
  picked('mapMusicID', '背景音乐:'),
  number('mapRowCount', '地图行数:', { hint: '默认只支持,5,6行', orElse: DEFAULT_ROWS }),
  label('mapColumnCount', '地图列数:', ({ mapColumnCount }) => mapColumnCount),
  number('initFire', '初始火苗:', { hint: '初始火苗数量' }),
  number('mapConditionType', '限制时长:', { hint: '限时地图时间' }),
  number('fireFirstFrame', '火苗时间:', { hint: '初始火苗开始时间' }),
  number('fireIntervalFrame', '火苗间隔:', { hint: '初始火苗间隔时间' }),
  number('smogLength', '地图雾长:', {
    hint: '添加烟雾的长度',
    allows: (length) => Number.isInteger(length) && length >= 0,
  }),
  number('smogMissSurplusTime', '地图烟雾:', { hint: '这个还不知道' }),
];
