/*
 * Makes the prefab of SlideMenu, its parts laid out in the prefab's own size.
 */
import { SlideMenu } from '../../components/menu';
import { slideMenuParts } from '../../components/menu/look';
import { prefab } from '../../engine';

export default prefab(SlideMenu, { size: [200, 560] }, (ui) => slideMenuParts(ui, [200, 560]));
