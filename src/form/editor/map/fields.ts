/** The fields of the screens that edit a map's cells and enemies. */
import { analysesCardConfig } from '../../../config/analysesCardConfig';
import type { EnemyGroup, MapGridInfo, MoveGridInfo, SingleEnemy } from '../../../config/records/chapter';
import { fixed } from '../../../define/fixed';
import { type Field, fieldsOf, readNumber } from '../kit';
import { NUMBERS_ONLY } from './enemies';

type Allows = (value: number) => boolean;

interface Rules {
  /**
   * A number that fails this test is dropped without a message, and the record keeps its old one.
   */
  allows?: Allows;
  /** Reads only the digits at the beginning of the text, as a whole number. */
  whole?: boolean;
  hint?: string;
}

/**
 * Both ends count: `within(1, 9)` accepts 1 and 9 but refuses 0 and 10. NaN fails both
 * comparisons, so it is refused too.
 */
const within =
  (least: number, most: number): Allows =>
  (value) =>
    value >= least && value <= most;
const COLUMN: Rules = { whole: true, allows: within(1, 9) };
const ROW: Rules = { whole: true, allows: within(0, 6) };
/**
 * Wider than `COLUMN`, because `withFlight` starts a new flight at column 10, which `COLUMN` would
 * refuse.
 */
const FLIGHT_COLUMN: Rules = { whole: true, allows: within(0, 10) };

/**
 * The upper end is excluded: 499 passes, 500 doesn't.
 */
export const isDelay: Allows = (frames) => frames >= 0 && frames < 500;

/** A text box for a number. When it is left empty, the number stays as it was. */
const numberOf =
  <R>() =>
  (key: keyof R & string, caption: string, { allows, whole, hint }: Rules = {}): Field<R> =>
    fieldsOf<R>().box(key, caption, {
      hint,
      read: (record) => record[key] as number | undefined,
      write(record, typed) {
        if (!typed.trim()) return;
        // For a `whole` field, "3.7" becomes 3 and "4a" becomes 4, while "abc" gives NaN. NaN
        // isn't null, so a field with `whole` also needs an `allows` that refuses it, as `within`
        // does.
        const value = whole ? Number.parseInt(typed, 10) : readNumber(typed);
        // `?? true` applies only when the field has no `allows`; a result of false stays false.
        // Typing 12 for a `COLUMN` field therefore leaves the old column in the record.
        if (value !== null && (allows?.(value) ?? true)) Object.assign(record as object, { [key]: value });
      },
    });

const nameOf = (modelID: string) => analysesCardConfig.getModelInfoByID(modelID)?.modelName;
const starText = (level: number) => fixed.arrEnemyStarData.find(({ star }) => star === level)?.desc;
/**
 * Gives undefined when no row of the table has this type.
 */
const typeText = (rows: readonly { type: number; desc: string }[], value: number) =>
  rows.find(({ type }) => type === value)?.desc;

// ---------------------------------------------------------------- cells

const way = numberOf<MoveGridInfo>();
/**
 * Speed must lie strictly between 0 and 10, so 0.5 passes but 0 and 10 don't. The interval may be
 * 60 or 1440 itself. Both offsets have no limits, so negative numbers are accepted. The values
 * that `standingWay` fills in, speed 1 and interval 100, pass these rules.
 */
export const WAY_FIELDS = [
  way('startColumn', '开始列:', COLUMN),
  way('startRow', '开始行:', ROW),
  way('endColumn', '结束列:', COLUMN),
  way('endRow', '结束行:', ROW),
  way('speedValue', '移动速度:', { allows: (speed) => speed > 0 && speed < 10 }),
  way('intervalTime', '间隔时间:', { allows: within(60, 1440) }),
  way('offsetX', '原点坐标x:'),
  way('offsetY', '原点坐标Y'),
  fieldsOf<MoveGridInfo>().text('gridIcon', '格子图片:', { span: 2, hint: '如trolley，留空时战斗里看不见' }),
];

const place = numberOf<MapGridInfo>();
/**
 * Uses the same limits as the two ends of a way, so a moving cell can be placed on either end.
 */
export const PLACE_FIELDS = [place('column', '初始列:', COLUMN), place('row', '初始行:', ROW)];

const model = fieldsOf<MapGridInfo['modelLevel']>();
export const MODEL_FIELDS = [
  model.label('name', '名字:', ({ modelID }) => nameOf(modelID)),
  model.pick('level', '星级:', ({ level }) => starText(level)),
];

const flight = numberOf<MapGridInfo['modelLevel']>();
/**
 * Unlike the speed of a way, 0 is allowed here: it means that the model doesn't fly, and
 * `withoutIdleFlight` then drops all three settings.
 */
export const FLIGHT_FIELDS = [
  flight('startColumn', '开始列:', FLIGHT_COLUMN),
  flight('endColumn', '结束列:', FLIGHT_COLUMN),
  flight('speedValue', '速度:', { allows: (speed) => speed >= 0 && speed < 10 }),
];

// ---------------------------------------------------------------- enemies

export interface Scale {
  total: number;
  start: number;
  interval: number;
  current: number;
}

const scale = numberOf<Scale>();
/**
 * The total and the interval can't become 0, but the current frame can.
 */
export const SCALE_FIELDS = [
  scale('total', '总帧数:', { hint: '总帧数', allows: (frames) => frames >= 1 }),
  scale('start', '起始:', { hint: '起始' }),
  scale('interval', '间隔数:', { hint: '间隔', allows: (frames) => frames >= 1 }),
  scale('current', '当前帧:', { hint: '当前帧', allows: (frame) => frame >= 0 }),
];

const group = fieldsOf<EnemyGroup>();
/** A field that older groups don't have. They get it only when somebody edits it. */
const gate = (key: 'waveSkipChapterId' | 'waveSkipMapType', caption: string, hint: string): Field<EnemyGroup> => ({
  ...group.number(key, caption, { hint }),
  // Stands after the spread, so it replaces the `read` of `group.number`. A missing value is shown
  // as 0 without being written to the record.
  read: (record) => record[key] ?? 0,
});
export const GROUP_FIELDS = [
  group.number('enemyGroupIndex', '第几组:', { hint: '插入第几组' }),
  group.pick('enemyGroupType', '分组类型:', (one) => typeText(fixed.arrEnemyGroupTypeData, one.enemyGroupType)),
  group.number('maxFrameLimit', '限制通关时间:', { hint: '输入限制时间' }),
  gate('waveSkipChapterId', '限制章节ID', '输入限制章节id'),
  gate('waveSkipMapType', '地图类型', '输入地图类型'),
];

export interface WavePlace {
  position: number;
  duration: number;
}

const wave = fieldsOf<WavePlace>();
export const WAVE_FIELDS = [
  wave.number('position', '插入波数', { hint: '输入插入第几波' }),
  wave.box('duration', '延迟帧数:', { hint: '输入延迟帧数', read: ({ duration }) => duration }),
];

const entry = fieldsOf<SingleEnemy>();
const amount = numberOf<SingleEnemy>();
/**
 * The position may be -1, which is `NUMBERS_ONLY`, but not -2. `editEntry` finds the entry by its
 * old index, so a newly typed position has to reach it as the separate `position` argument. A
 * count of 1 or 19 passes, 0 or 20 doesn't.
 */
export const ENTRY_FIELDS = [
  entry.label('name', '名字:', ({ enemyID }) => nameOf(enemyID)),
  entry.pick('level', '星级:', ({ level }) => starText(level)),
  entry.pick('out', '出现形式:', ({ out }) => typeText(fixed.arrEnemyOutTypeData, out)),
  entry.number('singleEnemyIndex', '老鼠位置:', { hint: '老鼠第几列', allows: (position) => position >= NUMBERS_ONLY }),
  amount('delay', '延迟帧数:', { hint: '输入延迟帧数', allows: isDelay }),
  amount('count', '出现数量:', { hint: '出现数量', allows: (count) => count > 0 && count < 20 }),
];
