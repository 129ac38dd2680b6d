import { BinderForm, newestRequest, setPicture } from '../../../components/base';
import { COLOR } from '../../../components/kit';
import { guildServerData } from '../../../data/guildServerData';
import { propNameOf, propRecord } from '../../../data/items';
import { ownedCount } from '../../../data/ownedCount';
import { DIST_GUILD_BUILDING_NAME, type GUILD_BUILDING_ID } from '../../../define';
import type { Button, Label, Node, Sprite } from '../../../engine';
import type { GuildBuilding } from '../../../protocols/records';
import { showItem } from '../../base/PropGrid';
import type { KeyCost } from './keys';

/** The base of the panels that start the guild's battles. Each has a building, a boss and a price in keys. */
export class GuildBattlePanel extends BinderForm {
  buildingLabel!: Label;
  bossHeadSprite!: Sprite;
  costPropNode!: Node;
  costLabel!: Label;
  heldLabel!: Label;
  startBattleBtn!: Button;

  /** Shows the building's level and name, and returns the building; undefined when the guild doesn't have it. */
  protected showBuilding(buildingId: GUILD_BUILDING_ID): GuildBuilding | undefined {
    const building = guildServerData.getGuildBuildingById(buildingId);
    if (building) this.buildingLabel.text = `Lv.${building.level} ${DIST_GUILD_BUILDING_NAME[buildingId]}`;
    return building;
  }

  protected showCost(cost: KeyCost): void {
    const held = ownedCount(cost.propID);
    this.costLabel.text = `每次结算消耗${cost.propCount}把钥匙`;
    this.heldLabel.text = `${propNameOf(cost.propID)}:${held}`;
    const isShort = held < cost.propCount;
    this.heldLabel.color = isShort ? COLOR.chilli : COLOR.muted;
    showItem(this.costPropNode, propRecord(cost.propID, held)).setGridGrayscale(isShort);
  }

  protected async showBossHead(boss: string | undefined | Promise<string | undefined>): Promise<void> {
    const isNewest = newestRequest(this, 'boss');
    const enemyID = await boss;
    if (isNewest()) await setPicture(this.bossHeadSprite, enemyID ? `image/boss_head/${enemyID}` : '');
  }
}
