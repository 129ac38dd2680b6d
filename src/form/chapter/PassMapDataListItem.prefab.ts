import { COLOR, HEADING, label, picture, stars } from '../../components/kit';
import { prefab } from '../../engine';
import { PassMapDataListItem } from './PassMapDataListItem';

export default prefab(PassMapDataListItem, { size: [652, 48], sprite: picture('section') }, (ui) => [
  label(ui, 'mapNameLabel', { ...HEADING, maxWidth: 280, at: [-166, 0] }),
  stars(ui, 'starsNode', { at: [40, 1] }),
  label(ui, 'mapStarLabel', { at: [110, 0] }),
  label(ui, 'passTimeLabel', { ...HEADING, color: COLOR.rim, at: [230, 0] }),
]);
