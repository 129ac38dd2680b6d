/*
 * Lays out a goal row: type icon, name and description on the left, then the progress bar, the
 * awards and the button area. The two buttons and the seal share one position, so a row must show
 * only one of them at a time.
 */
import { button, HEADING, IN_BAR, LEFT, label, NOTE, picture, progressBar, seal } from '../../components/kit';
import { type ComponentClass, prefab } from '../../engine';
import { itemPlaces } from '../base/rows/look';
import { GoalRow } from './GoalRow';

/** The prefab of all rows that extend `GoalRow`, with room for three awards. */
export const goalRowPrefab = <C extends GoalRow>(type: ComponentClass<C>) =>
  prefab(type, { size: [892, 84], sprite: picture('section') }, (own) => {
    // Typed for the base class, so the names below are fields that every subclass has.
    const ui = own.for<GoalRow>(GoalRow);
    return [
      ui.sprite('typeSprite', { at: [-404, 0] }),
      label(ui, 'nameLabel', { ...HEADING, ...LEFT, maxWidth: 200, at: [-364, 15] }),
      label(ui, 'descLabel', { ...NOTE, ...LEFT, maxWidth: 380, at: [-364, -17] }),
      progressBar(ui, 'progressBar', { width: 170, at: [-69, 15] }, [label(ui, 'countLabel', IN_BAR)]),
      itemPlaces(ui, 'awardGridNode', 3, { gap: 6, anchor: [0, 0.5], at: [34, 0] }),
      button(ui, 'gotoBtn', { text: '立即前往', kind: 'secondary', at: [353, 0] }),
      button(ui, 'claimBtn', { text: '领取', at: [353, 0] }),
      seal(ui, 'receivedNode', '已领取', { at: [353, 0] }),
    ];
  });
