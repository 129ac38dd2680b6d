/*
 * Lays out a wave entry: the picture, the stars at the lower left, and an outlined count anchored
 * at its right end, so that longer numbers grow to the left.
 */
import { prefab } from '../../engine';
import { EditorCardGrid } from './EditorCardGrid';
import { editorPicture } from './kit';

export default prefab(EditorCardGrid, { size: [118, 72], sprite: editorPicture('entry') }, (ui) => [
  ui.sprite('itemIconNode', { at: [18, 0] }),
  ui.sprite('starNode', { anchor: [0, 0], at: [-58, -32] }),
  ui.label('costFireLabel', {
    fontSize: 24,
    lineHeight: 24,
    bold: true,
    color: '#FFFFFF',
    outline: { color: '#3B2320', width: 3 },
    anchor: [1, 0],
    at: [52, -33],
  }),
]);
