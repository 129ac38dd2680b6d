/*
 * Brings two kinds of config records into one form, a title, a note and items, so that a single
 * row class can show both. updateItem picks the converter and fills the row with what it returns.
 */
import { onTap } from '../../../components/base';
import { ScrollListItem } from '../../../components/list';
import { analysesActivityConfig } from '../../../config/analysesActivityConfig';
import type { ActivityAwardInfo } from '../../../config/records/activity';
import type { GuildBattleBoss } from '../../../config/records/guild';
import { awardRecords, type ItemRecord } from '../../../data/items';
import { type Label, type Node, register } from '../../../engine';
import { byId, oneOfEachDrop } from '../../base/mapAwards';
import { fillItems } from '../../base/PropGrid';
import { placesOf } from '../../base/rows/RankTierRow';

export type AwardSource = GuildBattleBoss | ActivityAwardInfo;

/**
 * A row of prizes: the boss's drops for a range of guild levels, or the team ranking's prizes for a range of places.
 */
export class GuildBossAwardListItem extends ScrollListItem<AwardSource> {
  titleLabel!: Label;
  noteLabel!: Label;
  awardGridNode!: Node;

  override onLoad(): void {
    // The whole row can be tapped, without a sound. A list set up without a callBack, like the one
    // in the team battle panel, ignores the tap.
    onTap(this.node, () => this.callBack?.(this, this.itemData), { sound: null });
  }

  override updateItem(source: AwardSource, index: number): Promise<unknown> {
    super.updateItem(source, index);
    // The property bossCount tells the two kinds apart, so it must not be added to
    // ActivityAwardInfo.
    const { title, note, items } = 'bossCount' in source ? dropsOf(source) : prizesOf(source);
    this.titleLabel.text = title;
    this.noteLabel.text = note;
    return fillItems(this.awardGridNode, items);
  }
}
register('GuildBossAwardListItem', GuildBossAwardListItem);

interface Lines {
  title: string;
  note: string;
  items: ItemRecord[];
}

const dropsOf = ({ minLevel, maxLevel, mapId }: GuildBattleBoss): Lines => ({
  title: `${minLevel}-${maxLevel}级公会BOSS掉落`,
  note: '',
  items: byId(oneOfEachDrop(mapId)),
});

function prizesOf(tier: ActivityAwardInfo): Lines {
  // A tier for one place shows a single number: 1 and 1 give 第1名, while 4 and 10 give 第4-10名.
  const [first, last] = placesOf(tier);
  return {
    title: `第${first === last ? first : `${first}-${last}`}名`,
    note: analysesActivityConfig.dealActivityAwardDesc(tier.awardDesc ?? '', tier.verifyAwardValues),
    items: awardRecords(tier.arrAwardPropInfoList),
  };
}
