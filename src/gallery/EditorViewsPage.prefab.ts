/*
 * Provides the empty stage to which `EditorViewsPage` adds its map and container.
 */
import { PAGE } from '../components/kit';
import { prefab } from '../engine';
import { EditorViewsPage } from './EditorViewsPage';

export default prefab(EditorViewsPage, PAGE, (ui) => [ui.node('stageNode', {})]);
