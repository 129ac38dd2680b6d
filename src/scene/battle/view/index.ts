/** What draws a battle. Views only read the models, except that they take away the sounds and icons meant for them. */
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
