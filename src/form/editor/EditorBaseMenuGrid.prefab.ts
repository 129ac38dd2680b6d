/*
 * Lays out a menu cell as two row pictures of the same size and place, one for each state.
 * menuDownNode starts inactive, so a new cell shows its up state.
 */
import { COLOR, LEFT } from '../../components/kit';
import { BaseMenuGrid } from '../../components/menu/BaseMenuGrid';
import { prefab } from '../../engine';
import { CAPTION, editorPicture } from './kit';

const ROW = [232, 36] as const;
const TEXT = { ...CAPTION, ...LEFT, at: [-102, 0] } as const;

export default prefab(BaseMenuGrid, { size: [232, 40] }, (ui) => [
  ui.node('menuUpNode', { sprite: editorPicture('row'), size: ROW }, [ui.label('upLabel', TEXT)]),
  ui.node('menuDownNode', { sprite: editorPicture('row_on'), size: ROW, active: false }, [
    ui.label('downLabel', { ...TEXT, color: COLOR.ink }),
  ]),
]);
