import type { Button } from '../../../engine';
import { logicClient } from '../../../net/LogicClient';
import type { GuildData } from '../../../protocols/records';
import { request } from '../../tips/request';
import { slideTips } from '../../tips/slideTips';

export const applyTo = (button: Button | null, { guildId }: GuildData): Promise<unknown> =>
  request(button, () => logicClient.ApiApplyJoinGuild(guildId), {
    as: 'toast',
    lost: null,
    granted: () => slideTips.addTips('申请成功'),
  });
