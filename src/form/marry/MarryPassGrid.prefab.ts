/*
 * Lays out one dungeon cell: a picture, the facts below it, and a lock that can cover both.
 */
import { COLOR, FONT, HEADING, LEFT, label, onPicture, picture, RIGHT, text } from '../../components/kit';
import { prefab } from '../../engine';
import { MarryPassGrid } from './MarryPassGrid';

/**
 * Used for the cell and for its lock, so that the lock covers it whole. The list's width and its
 * three columns in `MarryPassForm` depend on the 360.
 */
const SIZE = [360, 410] as const;

/**
 * `lockNode` has to stay last, since later nodes are drawn over earlier ones.
 */
export default prefab(MarryPassGrid, { size: SIZE, sprite: picture('section') }, (ui) => [
  ui.sprite('passSprite', { size: [340, 280], at: [0, 55] }),
  ui.node('factsNode', {}, [
    label(ui, 'mapNameLabel', { ...HEADING, fontSize: FONT.value, maxWidth: 320, at: [0, -118] }),
    text(ui, '通关消耗体力', { ...LEFT, at: [-156, -168] }),
    label(ui, 'vitalityLabel', { ...HEADING, ...RIGHT, maxWidth: 130, at: [116, -168] }),
    ui.button('quickBuyBtn', { sprite: picture('plus'), at: [142, -168] }),
  ]),
  ui.node('lockNode', { size: SIZE, blocker: true }, [
    ui.plain({ sprite: picture('plate'), size: [356, 406], opacity: 200 }),
    ui.plain({ sprite: 'image/icon/lock', scale: 1.5, at: [0, 84] }),
    label(ui, 'lockLabel', { ...onPicture(FONT.name), color: COLOR.yolk, at: [0, 16] }),
  ]),
]);
