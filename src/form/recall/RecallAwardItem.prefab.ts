/*
 * Lays out the tab with two columns of awards, invitations on the left and recharges on the right,
 * each under its total, with the player's ID and the claim button.
 */
import { COLOR, FONT, HEADING, LEFT, label } from '../../components/kit';
import { prefab } from '../../engine';
import { claimButton, RECALL_PANEL } from './look';
import { RecallAwardItem } from './RecallAwardItem';
import type { RecallPanel } from './RecallPanel';

export default prefab(RecallAwardItem, RECALL_PANEL, (ui) => {
  // A function, because each column needs nodes of its own. Every call makes three places, 128
  // apart, so a column has room for three awards.
  const places = () => [140, 12, -116].map((y) => ui.plain({ at: [0, y] }));
  return [
    label(ui, 'inviteCountLabel', { ...HEADING, ...LEFT, maxWidth: 410, at: [-420, 228] }),
    label(ui, 'rechargeLabel', { ...HEADING, ...LEFT, maxWidth: 410, at: [12, 228] }),
    ui.node('inviteGridNode', { at: [-216, 0] }, places()),
    ui.node('rechargeGridNode', { at: [216, 0] }, places()),
    label(ui, 'uinLabel', { ...HEADING, ...LEFT, fontSize: FONT.name, color: COLOR.chilliDark, at: [-420, -229] }),
    claimButton(ui.for<RecallPanel>(RecallAwardItem)),
  ];
});
