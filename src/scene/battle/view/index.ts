/**
 * The views that draw a battle. They only read the models, with one exception: when a view has played a sound or shown
 * an icon, it removes this from the model.
 */
export { BattleContainerView } from './BattleContainerView';
export { BattleEntityView } from './BattleEntityView';
export { BattlePlayerView } from './BattlePlayerView';
export { BattleStarView } from './BattleStarView';
export { MapGrid } from './map/MapGrid';
export { GRID_MODE, MapGridView } from './map/MapGridView';
export { BaseMapView, BattleMapView, MiniMapView } from './map/mapViews';
export { previewEntity } from './previewEntity';
export { starBadge } from './starBadge';
export { emitTo } from './viewEvents';
