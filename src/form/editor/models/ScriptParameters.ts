import { EXECUTE_SCRIPT_TYPE, TOUCH_SCRIPT_TYPE } from '../../../define';
import { fixed } from '../../../define/fixed';
import { readNumber } from '../kit/numbers';
import { SCRIPT_KIND, type Script } from './scripts';

type Value = number | string;

/** One text box of the script editor. */
export interface Parameter {
  field: string;
  caption: string;
  value: Value;
}

/** A type of script that has a list, and a count which tells how many elements the list has. */
interface CountedList {
  kind: SCRIPT_KIND;
  type: number;
  list: string;
  element: string;
  /** The value of an element that nobody has set. All elements have the same type as this value: number or text. */
  unset: Value;
  caption: string;
  /** The caption of the boxes after the user has changed the count; by default `caption`. These count from 1, not 0. */
  newCaption?: string;
}

const { TOUCH, EXECUTE } = SCRIPT_KIND;
const { onScriptCheckTargetDie } = TOUCH_SCRIPT_TYPE;
const { onScriptPlayMusic, onScriptRandomToAction } = EXECUTE_SCRIPT_TYPE;

const COUNTED_LISTS: CountedList[] = [
  {
    kind: TOUCH,
    type: onScriptCheckTargetDie,
    list: 'arrEntityIDList',
    element: 'entityID',
    unset: '0',
    caption: '目标ID',
  },
  { kind: EXECUTE, type: onScriptPlayMusic, list: 'arrMusicIDs', element: 'musicID', unset: '0', caption: '音效ID' },
  {
    kind: EXECUTE,
    type: onScriptRandomToAction,
    list: 'arrActionIDs',
    element: 'actionID',
    unset: 0,
    caption: '动作ID',
    newCaption: 'actionID',
  },
];

const HEADER = ['scriptType', 'scriptName', 'execScript'];
const COUNTS = ['randomCount', 'targetCount'];
const MOST_ELEMENTS = 50;

/** The text boxes of one script, and how typed texts change the script. */
export class ScriptParameters {
  /** A box for each parameter. A script with a counted list has a box for the count, then one for each element. */
  cells: Parameter[];
  private readonly counted: CountedList | undefined;

  constructor(
    private readonly script: Script,
    kind: SCRIPT_KIND,
  ) {
    const fields = Object.keys(script).filter((field) => !HEADER.includes(field));
    const count = fields.find((field) => COUNTS.includes(field));
    this.cells = (count ? [count] : fields).map((field) => ({
      field,
      caption: fixed.distBattleScriptFieldDesc[field] ?? field,
      value: script[field] as Value,
    }));

    const counted = COUNTED_LISTS.find((one) => one.kind === kind && one.type === script.scriptType);
    this.counted = counted;
    if (!counted) return;
    for (const [k, value] of this.elementsOf(counted).entries()) {
      this.cells.push({ field: counted.element, caption: `${counted.caption}${k}`, value });
    }
  }

  /** Puts a typed text into the script. A text that isn't valid there changes nothing. */
  edit(index: number, text: string): void {
    const cell = this.cells[index];
    const value = typeof cell?.value === 'string' ? text : readNumber(text);
    if (!cell || value === null) return;
    if (COUNTS.includes(cell.field) && !isCount(value)) return;
    cell.value = value;

    const { counted } = this;
    if (counted && index > 0) this.setElement(counted, index - 1, value);
    else this.script[cell.field] = value;
    const isResized = index === 0 && value !== this.cells.length - 1;
    if (counted && isResized) this.cells = [cell, ...emptyElements(counted, Number(value))];
  }

  private elementsOf({ list }: CountedList): Value[] {
    return (this.script[list] ?? []) as Value[];
  }

  /** Sets one element, and fills unset ones before it. A list of actions takes over the values of all boxes at once. */
  private setElement(counted: CountedList, position: number, value: Value): void {
    const isOfActions = typeof counted.unset === 'number';
    const elements = isOfActions ? this.cells.slice(1).map((cell) => cell.value) : [...this.elementsOf(counted)];
    elements[position] = value;
    this.script[counted.list] = Array.from(elements, (element) => element ?? counted.unset);
  }
}

const isCount = (value: Value) => Number.isInteger(value) && Number(value) >= 0 && Number(value) <= MOST_ELEMENTS;

const emptyElements = ({ element, unset, caption, newCaption = caption }: CountedList, count: number): Parameter[] =>
  Array.from({ length: count }, (_, k) => ({ field: element, caption: `${newCaption}${k + 1}`, value: unset }));
