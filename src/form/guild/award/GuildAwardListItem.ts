import { awardsInText } from '../../../data/items';
import { AWARD_STATUS, GAME_CODE } from '../../../define';
import { onClaim } from '../../../dialog/claim';
import { register } from '../../../engine';
import { logicClient } from '../../../net/LogicClient';
import type { GuildAwardData } from '../../../protocols/records';
import { PropGrid } from '../../base/PropGrid';
import { AwardRow } from '../../base/rows/AwardRow';

export const isReceived = ({ status }: GuildAwardData): boolean => status >= AWARD_STATUS.AWARDED;

/** An award from one of the guild's rankings. A tap on its items does nothing. */
export class GuildAwardListItem extends AwardRow<GuildAwardData> {
  override updateItem(record: GuildAwardData, index: number): Promise<void> {
    super.updateItem(record, index);
    // Changes the record itself, since the list may have scrolled and given this row another one.
    onClaim(this.actionBtn, () => logicClient.ApiReceiveGuildAwardData(record.id), {
      title: record.awardDesc,
      lost: null,
      granted: ({ guildAwardData }) => Object.assign(record, guildAwardData),
      refused: ({ code }) =>
        code === GAME_CODE.AWARD_HAS_AWARDED &&
        this.refreshItem(Object.assign(record, { status: AWARD_STATUS.AWARDED })),
      lookAgain: () => wasReceived(record),
    });
    return this.refreshItem(record);
  }

  override async refreshItem(record: GuildAwardData): Promise<void> {
    const goods = awardsInText(record.awardData);
    await this.showAward({
      state: isReceived(record) ? 'done' : 'ready',
      text: record.awardDesc,
      action: '领取',
      goods,
    });
    if (this.isValid) for (const cell of this.awardGridNode.findComponents(PropGrid)) cell.addGridEvent(() => {});
  }
}
register('GuildAwardListItem', GuildAwardListItem);

/** Only the list tells whether an award was received. After a broken line, it comes as soon as that is back. */
function wasReceived({ id }: GuildAwardData) {
  return new Promise<ReturnType<typeof replyFrom>>((resolve) => {
    void logicClient.errands.run(async () => {
      const records = await logicClient.ApiGetGuildAwardDataList();
      if (records) resolve(replyFrom(records.find((record) => record.id === id)));
      return records !== undefined;
    });
  });
}

/** The reply that was lost; false if the award was not received. */
function replyFrom(guildAwardData: GuildAwardData | undefined) {
  if (!guildAwardData) return undefined;
  const arrBasePropList = awardsInText(guildAwardData.awardData);
  return isReceived(guildAwardData) && { code: GAME_CODE.SUCCESS, guildAwardData, arrBasePropList };
}
