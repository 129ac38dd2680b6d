import { type ScrollList, setUpList } from '../../../components/list';
import type { CardInfo } from '../../../config/records/card';
import { MathUtil } from '../../../core/mathUtil';
import type { Button, Node } from '../../../engine';
import { EditorCardStarItem } from '../EditorCardStarItem';
import { DraftForm } from '../kit';

/** What the editors of stars and of skills share: a few fields over a list with a value for each level. */
export abstract class LevelsForm extends DraftForm {
  fieldsNode!: Node;
  valueListNode!: Node;
  saveBtn!: Button;

  protected valueList!: ScrollList<number>;

  /** The list writes into the values that it is given. */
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

/** Levels that the values lack, up to `count`, go on as the last two do; those of a new record are their own numbers. */
export function lengthened(values: readonly number[], count: number): number[] {
  const all = [...values];
  for (let level = all.length; level < count; level++)
    all.push(level < 2 ? level : rounded(2 * all[level - 1]! - all[level - 2]!));
  return all;
}

/** Or steps of 0.1 would give 0.30000000000000004. */
export const rounded = (value: number): number => Number(value.toPrecision(15));
