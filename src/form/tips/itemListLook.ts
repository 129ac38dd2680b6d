import { COLOR, panel, section, stage } from '../../components/kit';
import type { Entry, Ui } from '../../engine';
import { ItemListForm } from './ItemListForm';

interface Shape {
  /** Of the view; it ends within a row of cells, so that one sees where there are more. */
  list: readonly [width: number, height: number];
  /** Below the list. */
  footer?: Entry;
}

const PICTURE_WIDTH = 250;
const FOOTER_HEIGHT = 70;

/** The opened steamer at the left, and beside it what was in it. */
export function itemListPanel<C extends ItemListForm>(formUi: Ui<C>, { list, footer }: Shape): Entry[] {
  const ui = formUi.for(ItemListForm);
  const box = [list[0] + 16, list[1] + 24] as const;
  const height = Math.max(box[1] + (footer ? FOOTER_HEIGHT : 0), 290);
  const width = PICTURE_WIDTH + 16 + box[0];
  const boxHeight = height - (footer ? FOOTER_HEIGHT : 0);
  const listX = (width - box[0]) / 2;
  return panel(ui, { size: [width + 60, height + 76], title: '奖励', titleName: 'formTitleLabel', close: 'closeBtn' }, [
    stage(ui, { size: [PICTURE_WIDTH, height], color: COLOR.rim, at: [(PICTURE_WIDTH - width) / 2, -8] }, [
      ui.plain({ sprite: 'image/form/award/steamer' }),
    ]),
    section(ui, { size: [box[0], boxHeight], at: [listX, (height - boxHeight) / 2 - 8] }, [
      ui.scrollList('scrollViewNode', { size: list }),
    ]),
    ...(footer ? [ui.plain({ at: [listX, 20 - height / 2] }, [footer])] : []),
  ]);
}
