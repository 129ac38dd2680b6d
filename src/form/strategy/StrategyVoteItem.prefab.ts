/*
 * Lays out a candidate's card: head, rank, name, votes and the vote button. `rankSprite` and
 * `rankNumberNode` lie at nearly the same spot because the item fills just one of them. The three
 * places for digits hold ranks up to 999.
 */
import { button, COLOR, HEADING, label, picture, row, section, text } from '../../components/kit';
import { prefab } from '../../engine';
import { StrategyVoteItem } from './StrategyVoteItem';

export default prefab(StrategyVoteItem, { size: [204, 236], sprite: picture('section_light') }, (ui) => [
  section(ui, { size: [188, 112], at: [0, 54] }),
  ui.node('headNode', { at: [0, 52] }),
  ui.sprite('rankSprite', { at: [-70, 80] }),
  row(
    ui,
    { bind: 'rankNumberNode', gap: -4, at: [-70, 86] },
    [0, 1, 2].map(() => ui.plain({ sprite: {}, size: [22, 30] })),
  ),
  label(ui, 'roleNameLabel', { ...HEADING, maxWidth: 184, at: [0, -18] }),
  row(ui, { gap: 4, at: [0, -46] }, [label(ui, 'voteLabel', { ...HEADING, color: COLOR.chilliDark }), text(ui, '票')]),
  button(ui, 'voteBtn', { text: '投票', kind: 'secondary', look: 's', width: 130, at: [0, -86] }),
]);
