/*
 * Lays out a submenu entry in two states, a plain label and a label on a highlighted background.
 */
import { LEFT } from '../../components/kit';
import { SlideSubMenuGrid } from '../../components/menu/SlideSubMenuGrid';
import { prefab } from '../../engine';
import { CAPTION, editorPicture, VALUE } from './kit';
import { MENU_WIDTH } from './models/look';

const size = [MENU_WIDTH, 32] as const;
/**
 * Both labels share this place, so the text doesn't shift between states. It starts 24 from the
 * left edge: in a menu 200 wide, at 24 - 100 = -76.
 */
const place = { ...LEFT, at: [24 - MENU_WIDTH / 2, 0] } as const;

export default prefab(SlideSubMenuGrid, { size }, (ui) => [
  ui.node('subUpNode', {}, [ui.label('subUpLabel', { ...VALUE, ...place })]),
  ui.node('subDownNode', { size, sprite: editorPicture('row_on') }, [
    ui.label('subDownLabel', { ...CAPTION, ...place }),
  ]),
]);
