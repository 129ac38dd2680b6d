/*
 * Lays out a menu entry as two bars of the same size, one over the other, each with its own label.
 * The down bar starts hidden.
 */
import { COLOR, LEFT } from '../../components/kit';
import { MenuGrid } from '../../components/menu/MenuGrid';
import { SlideMenuGrid } from '../../components/menu/SlideMenuGrid';
import { prefab } from '../../engine';
import { CAPTION, editorPicture } from './kit';
import { MENU_WIDTH } from './models/look';

const size = [MENU_WIDTH, 32] as const;
/**
 * Positions count from the middle of the bar, so its left edge is at -MENU_WIDTH / 2 and the text
 * starts 12 inside it.
 */
const text = { ...CAPTION, ...LEFT, at: [12 - MENU_WIDTH / 2, 0] } as const;

export default prefab(SlideMenuGrid, { size }, (grid) => {
  const ui = grid.for(MenuGrid);
  return [
    ui.node('menuUpNode', { size, sprite: editorPicture('tool_quiet') }, [ui.label('upLabel', text)]),
    ui.node('menuDownNode', { size, sprite: editorPicture('tool_plain'), active: false }, [
      ui.label('downLabel', { ...text, color: COLOR.enamel }),
    ]),
  ];
});
