import { button, HEADING, LEFT, label, NOTE, onPicture, picture, progressBar, row, seal } from '../../components/kit';
import { type ComponentClass, prefab } from '../../engine';
import { PROP_SIZE } from '../base/propParts';
import { GoalRow } from './GoalRow';

/** 888 x 80, with room for three awards. */
export const goalRowPrefab = <C extends GoalRow>(type: ComponentClass<C>) =>
  prefab(type, { size: [892, 84], sprite: picture('section') }, (own) => {
    const ui = own.for<GoalRow>(GoalRow);
    return [
      ui.sprite('typeSprite', { at: [-404, 0] }),
      label(ui, 'nameLabel', { ...HEADING, ...LEFT, maxWidth: 200, at: [-364, 15] }),
      label(ui, 'descLabel', { ...NOTE, ...LEFT, maxWidth: 380, at: [-364, -17] }),
      progressBar(ui, 'progressBar', { width: 170, at: [-69, 15] }, [label(ui, 'countLabel', onPicture(15))]),
      row(
        ui,
        { bind: 'awardGridNode', gap: 6, anchor: [0, 0.5], at: [34, 0] },
        Array.from({ length: 3 }, () => ui.plain({ size: PROP_SIZE })),
      ),
      button(ui, 'gotoBtn', { text: '立即前往', kind: 'secondary', at: [353, 0] }),
      button(ui, 'claimBtn', { text: '领取', at: [353, 0] }),
      seal(ui, 'receivedNode', '已领取', { at: [353, 0] }),
    ];
  });
