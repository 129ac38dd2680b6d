import { guildServerData } from '../../../data/guildServerData';
import type { Button, EditBox } from '../../../engine';
import { logicClient } from '../../../net/LogicClient';
import { onRequest } from '../../tips/request';
import { slideTips } from '../../tips/slideTips';
import { checkBulletin } from '../rules';

/** Connects a button that saves the text of a box as the guild's bulletin. */
export function onUpdateBulletin(button: Button | null, box: EditBox, success: string): void {
  const send = () => {
    const guild = guildServerData.getGuildData();
    return checkBulletin(box.text) && guild ? logicClient.ApiUpdateGuildBulletin(guild.guildId, box.text) : undefined;
  };
  onRequest(button, send, { as: 'toast', lost: null, granted: () => slideTips.addTips(success) });
}
