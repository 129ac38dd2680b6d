/*
 * Lays out one row of the record list. The name at -116 and the time at 250 stand under their
 * captions; the stars and their number lie on either side of the caption at 96.
 */
import { COLOR, HEADING, label, picture, stars } from '../../components/kit';
import { prefab } from '../../engine';
import { PassMapDataListItem } from './PassMapDataListItem';

export default prefab(PassMapDataListItem, { size: [656, 48], sprite: picture('section') }, (ui) => [
  label(ui, 'mapNameLabel', { ...HEADING, maxWidth: 300, at: [-116, 0] }),
  stars(ui, 'starsNode', { at: [76, 1] }),
  label(ui, 'mapStarLabel', { at: [146, 0] }),
  label(ui, 'passTimeLabel', { ...HEADING, color: COLOR.rim, at: [250, 0] }),
]);
