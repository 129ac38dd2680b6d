/*
 * Asks to join the given guild on behalf of a button, which may be null, and shows a tip once the
 * request is granted.
 */
import { request } from '../../../dialog/request';
import { slideTips } from '../../../dialog/slideTips';
import type { Button } from '../../../engine';
import { logicClient } from '../../../net/LogicClient';
import type { GuildData } from '../../../protocols/records';

export const applyTo = (button: Button | null, { guildId }: GuildData): Promise<unknown> =>
  request(button, () => logicClient.ApiApplyJoinGuild(guildId), {
    as: 'toast',
    lost: null,
    granted: () => slideTips.addTips('申请成功'),
  });
