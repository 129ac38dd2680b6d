/*
 * Draws the fastest players of a map as figures on a podium. `showFastest` fetches the ranks and
 * gives every child of `places` a player or null; `updateItem` then draws the cell for either case
 * and starts `showFigure` for a player, without waiting for the figure to load.
 */
import { fillSlots, onTap, setPicture } from '../../components/base';
import { ScrollListItem } from '../../components/list';
import { formMgr } from '../../core/formMgr';
import { minutesAndSeconds } from '../../core/timeUtil';
import { plainName } from '../../core/words';
import { FormPath } from '../../define/client';
import { fetchIfPossible } from '../../dialog/fetchFor';
import { type Label, type Node, register, type Sprite } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import type { RankData } from '../../protocols/records';
import { RoleHeadView } from '../base/RoleHeadView';
import { chapterPicture } from './look';

const PLACES = 3;
const BASKET_HEIGHT = 44;

/** One of a stage's three fastest players, looking out of a pile of steamers. Without a player, its lid is closed. */
export class BattleRankGrid extends ScrollListItem<RankData | null> {
  standSprite!: Sprite;
  topNode!: Node;
  lidNode!: Node;
  headNode!: Node;
  levelNode!: Node;
  roleNameLabel!: Label;
  roleLevelLabel!: Label;
  passTimeLabel!: Label;
  roleHeadView: RoleHeadView | null = null;

  override onLoad(): void {
    // Reads `itemData` at the tap, so a cell that was filled again opens its present player. An
    // empty place does nothing.
    onTap(this.node, () => this.itemData && formMgr.openFormPath(FormPath.ROLE_INFO_FORM, this.itemData.uin));
  }

  override updateItem(rank: RankData | null, index: number): void {
    super.updateItem(rank, index);
    // Cells beyond the third are drawn like the third place.
    const place = Math.min(index + 1, PLACES);
    void setPicture(this.standSprite, chapterPicture(`stand_${place}`));
    // First place puts the top at (3 + 1 - 1) * 44 = 132, second at 88 and third at 44.
    this.topNode.y = (PLACES + 1 - place) * BASKET_HEIGHT;
    this.roleNameLabel.text = rank ? plainName(rank.name) : '虚位以待';
    this.roleLevelLabel.text = rank?.level ?? '';
    this.passTimeLabel.text = rank ? `时间:${minutesAndSeconds(rank.passTime ?? 0)}` : '';
    // Compares with null exactly, so an empty place must be passed as null, not undefined. The
    // figure of an earlier player is kept and just hidden with `headNode`.
    this.passTimeLabel.node.active = this.levelNode.active = this.headNode.active = rank !== null;
    this.lidNode.active = rank === null;
    if (rank) void this.showFigure(rank);
  }

  private async showFigure({ sirdarId, equipIds }: RankData): Promise<void> {
    // Made for the first player the cell shows, then used again for later ones.
    this.roleHeadView ??= RoleHeadView.create(this.headNode);
    this.roleHeadView.updateRoleDirection(-1, 0.65);
    await this.roleHeadView.initRoleEquipData(null, sirdarId, equipIds, () => this.roleHeadView!.updateRoleState());
  }
}
register('BattleRankGrid', BattleRankGrid);

/** Shows this week's fastest players of a map on `places`, which are hidden until the server has answered. */
export async function showFastest(places: Node, mapId: number): Promise<void> {
  const ranks = await fetchIfPossible(places, () => logicClient.ApiGetMapWeeklyRankList(mapId), 'ranks');
  // Undefined leaves the places as they are. Null goes on and closes every lid, and with two ranks
  // for three places the third one is closed.
  if (ranks === undefined) return;
  await fillSlots(
    places,
    BattleRankGrid,
    places.children.map((_, i) => ranks?.[i] ?? null),
  );
}
