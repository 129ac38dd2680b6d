// Spare: `TrainSkillForm` lists cards.

import { ScrollListItem } from '../../components/list';
import { type ItemRecord, LOCKED_ID } from '../../data/items';
import { RED_DOT_TYPE, SELECT_STATUS } from '../../define/client';
import { register } from '../../engine';
import { CellParts } from './CellParts';
import { PROP_PARTS } from './propParts';

const { itemIconNode, lockStatusNode, selectNode, countLabel, redDotNode } = PROP_PARTS;
/**
 * The level takes the place of an item's count, so `countLabel` is used here under the name
 * `levelLabel`.
 */
const PARTS = { itemIconNode, lockStatusNode, selectNode, levelLabel: countLabel, redDotNode };

/** The skill training of a card, with its level. It looks like an item cell. */
export class TrainGrid extends ScrollListItem<ItemRecord> {
  readonly parts = new CellParts(this, PARTS);

  override onLoad(): void {
    this.node.on('touch-end', () => this.callBack?.(this, this.itemData));
  }

  override updateItem(training: ItemRecord | null, index = 0): void {
    this.itemData = training;
    this.scrollItemIdx = index;
    // For null all three stay without a value, so the picture and text are emptied and the lock is
    // hidden.
    const { modelID, level = 0, id } = training ?? {};
    // A mark left by the previous record must not pass to this one, so selection and red dot have
    // to be set again after each update.
    this.parts.hide('selectNode', 'redDotNode');
    this.parts.setPicture('itemIconNode', modelID ? `image/train/${modelID}` : '');
    this.parts.setText('levelLabel', modelID ? `lv.${level}` : '');
    this.parts.show('lockStatusNode', id === LOCKED_ID);
  }

  override updateItemStatus(training: ItemRecord | null, status: SELECT_STATUS): boolean {
    // Records are compared by identity, so an equal copy doesn't select the cell. Without the null
    // check, null would match an empty cell and select it.
    this.parts.show('selectNode', status === SELECT_STATUS.SELECT && training !== null && training === this.itemData);
    return this.parts.isShown('selectNode');
  }

  override resetItemStatus(status: SELECT_STATUS): void {
    // The cell's own record always matches itself, so here `status` alone decides, unless the cell
    // is empty.
    this.updateItemStatus(this.itemData, status);
  }

  override setRedDot(type: RED_DOT_TYPE | undefined): void {
    this.parts.show('redDotNode', type === RED_DOT_TYPE.DOT);
  }
}
register('TrainGrid', TrainGrid);
