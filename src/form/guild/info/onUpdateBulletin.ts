/*
 * Links a button to the request that saves a bulletin, with the success text chosen by the caller.
 */
import { guildServerData } from '../../../data/guildServerData';
import { onRequest } from '../../../dialog/request';
import { slideTips } from '../../../dialog/slideTips';
import type { Button, EditBox } from '../../../engine';
import { logicClient } from '../../../net/LogicClient';
import { checkBulletin } from '../rules';

/** Connects a button that saves the text of a box as the guild's bulletin. */
export function onUpdateBulletin(button: Button | null, box: EditBox, success: string): void {
  // Reads the guild and the box at each tap, not when the button is connected. Nothing is sent if
  // the text fails its check or there is no guild.
  const send = () => {
    const guild = guildServerData.getGuildData();
    return checkBulletin(box.text) && guild ? logicClient.ApiUpdateGuildBulletin(guild.guildId, box.text) : undefined;
  };
  onRequest(button, send, { as: 'toast', lost: null, granted: () => slideTips.addTips(success) });
}
