/** What a saved record must be like. One that is not would break the game for everybody who loads it. */
import { Refusal } from '../serve';

type Fits = (value: unknown) => boolean;

const isText: Fits = (value) => typeof value === 'string';
const isNumber: Fits = Number.isFinite;
const isId: Fits = (value) => Number.isInteger(value) && (value as number) > 0 && (value as number) < 2 ** 31;
const isModelID: Fits = (value) => isText(value) && /^0x[0-9a-f]{8}$/.test(value as string);
const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);
const listOf =
  (fits: Fits): Fits =>
  (value) =>
    Array.isArray(value) && value.every(fits);
const listsById: Fits = (value) => isRecord(value) && Object.values(value).every(listOf(isRecord));

/** The first field is the record's id. */
const SHAPES = {
  chapters: { chapterId: isId, chapterName: isText, distMapTypes: listsById },
  mapInfos: {
    mapId: isId,
    mapName: isText,
    mapType: isNumber,
    chapterId: isId,
    mapRowCount: isId,
    mapColumnCount: isId,
  },
  modelInfos: { modelID: isModelID, modelType: isNumber, modelName: isText, resourceID: isText },
  cardInfos: { modelID: isModelID, cardId: isNumber, baseCardId: isNumber },
  cardStars: { modelID: isModelID, starType: isNumber, arrStarValues: listOf(isNumber) },
  cardSkillAttrs: { modelID: isModelID, skillType: isNumber, arrSkillAttrValues: listOf(isNumber) },
  map: {
    mapId: isId,
    arrShowEnemyIDList: listOf(isText),
    arrMapGridInfoList: listOf(isRecord),
    arrEnemyGroupList: listOf(isRecord),
  },
  town: { sceneMapId: isId, width: isNumber, assets: listsById, arrRoadDataList: listOf(listOf(isNumber)) },
  model: { modelID: isModelID },
} satisfies Record<string, Record<string, Fits>>;

/** The id of a sound record; any other ends the call. */
export function checked(kind: keyof typeof SHAPES, record: unknown): string {
  const fields = Object.entries<Fits>(SHAPES[kind]);
  const values = isRecord(record) ? record : {};
  const wrong = fields.find(([name, fits]) => !fits(values[name]));
  if (wrong) throw new Refusal(`${wrong[0]}不对`);
  return String(values[fields[0]![0]]);
}
