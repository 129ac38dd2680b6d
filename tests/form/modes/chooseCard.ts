import { MathUtil } from '../../../src/core/mathUtil';
import { CardGrid } from '../../../src/form/base/CardGrid';
import type { Session } from '../../play/openAs';

/** Chooses a card in the list of the fusion cards. */
export function chooseCard(me: Session, modelID: string): Promise<void> {
  const cells = me.find('cardScrollViewNode').findComponents(CardGrid);
  return me.tap(cells.find(({ itemData }) => itemData?.cardId === MathUtil.hex2int(modelID))!.node);
}
