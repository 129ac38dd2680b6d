import { type ScrollList, setUpList } from '../../../components/list';
import type { CardInfo } from '../../../config/records/card';
import { MathUtil } from '../../../core/mathUtil';
import type { Button, Node } from '../../../engine';
import { EditorCardStarItem } from '../EditorCardStarItem';
import { DraftForm } from '../kit';

/** The base of the editors for stars and skills: a few fields above a list with a value for each level. */
export abstract class LevelsForm extends DraftForm {
  fieldsNode!: Node;
  valueListNode!: Node;
  saveBtn!: Button;

  protected valueList!: ScrollList<number>;

  /** Prepares the list. A typed value is written into the array that the list shows. */
  protected async setUpValues(caption: string): Promise<void> {
    this.valueList = await setUpList(this.valueListNode, EditorCardStarItem, {
      colCount: 2,
      itemDesc: caption,
      callBack: (cell, value) => {
        this.valueList.arrItemGridDatas[cell.scrollItemIdx] = value;
      },
    });
  }
}

export const modelIDOf = ({ modelID, cardId }: CardInfo): string => modelID || MathUtil.dec2hex(cardId);

/** Adds values until there are `count`, with the same step as between the last two. An empty list counts from 0. */
export function lengthened(values: readonly number[], count: number): number[] {
  const all = [...values];
  for (let level = all.length; level < count; level++)
    all.push(level < 2 ? level : rounded(2 * all[level - 1]! - all[level - 2]!));
  return all;
}

/** Removes rounding errors: three steps of 0.1 would otherwise give 0.30000000000000004. */
export const rounded = (value: number): number => Number(value.toPrecision(15));
