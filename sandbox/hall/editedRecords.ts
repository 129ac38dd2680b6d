/** Checks the records that the editor saves. A malformed one would break the game for everybody who loads it. */
import { NullCardInfo } from '../../src/define/client';
import { Refusal } from '../serve';
import { type Fits, isRecord, isText, listOf, recordOf } from '../shapes';

const isNumber: Fits = Number.isFinite;
/** For ids, and for sizes, which can't be 0 either. */
const isPositive: Fits = (value) => Number.isInteger(value) && (value as number) > 0 && (value as number) < 2 ** 31;
const isModelID: Fits = (value) => isText(value) && /^[\w-]+$/.test(value);
const listsOf =
  (fits: Fits): Fits =>
  (value) =>
    isRecord(value) && Object.values(value).every(listOf(fits));

const isNumberIfThere: Fits = (value) => value === undefined || isNumber(value);
const CARD_VALUES = Object.fromEntries(Object.keys(NullCardInfo).map((name) => [name, isNumberIfThere]));

/** Clients build a picture's path from this name. */
const isAssetName: Fits = (value) => isText(value) && /^[\w-]+$/.test(value);
const isPlaced = recordOf({
  assetName: isAssetName,
  assetType: isPositive,
  sceneMapType: isNumber,
  x: isNumber,
  y: isNumber,
  scale: isNumber,
});
const isScenery: Fits = (value) => listsOf(isPlaced)(value) && Object.values(value as object).flat().length > 0;

/** In each kind of record the first field is its id. */
const SHAPES = {
  chapters: { chapterId: isPositive, chapterName: isText, distMapTypes: listsOf(isRecord) },
  mapInfos: {
    mapId: isPositive,
    mapName: isText,
    mapType: isNumber,
    chapterId: isPositive,
    mapRowCount: isPositive,
    mapColumnCount: isPositive,
  },
  modelInfos: { modelID: isModelID, modelType: isNumber, modelName: isText, resourceID: isText },
  cardInfos: { ...CARD_VALUES, modelID: isModelID, cardId: isNumber, baseCardId: isNumber },
  cardStars: { modelID: isModelID, starType: isNumber, arrStarValues: listOf(isNumber) },
  cardSkillAttrs: { modelID: isModelID, skillType: isNumber, arrSkillAttrValues: listOf(isNumber) },
  map: {
    mapId: isPositive,
    arrShowEnemyIDList: listOf(isText),
    arrMapGridInfoList: listOf(isRecord),
    arrEnemyGroupList: listOf(isRecord),
  },
  town: {
    sceneMapId: isPositive,
    width: isPositive,
    height: isPositive,
    sliceWidth: isPositive,
    sliceHeight: isPositive,
    nodeWidth: isPositive,
    nodeHeight: isPositive,
    assets: isScenery,
    arrRoadDataList: listOf(listOf(isNumber)),
  },
  model: { modelID: isModelID },
} satisfies Record<string, Record<string, Fits>>;

/** Returns the id of a valid record, and refuses the call for an invalid one. */
export function checked(kind: keyof typeof SHAPES, record: unknown): string {
  const fields = Object.entries<Fits>(SHAPES[kind]);
  const values = isRecord(record) ? record : {};
  const wrong = fields.find(([name, fits]) => !fits(values[name]));
  if (wrong) throw new Refusal(`${wrong[0]}不对`);
  return String(values[fields[0]![0]]);
}
