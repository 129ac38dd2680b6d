/*
 * Shows the maps of one ruin and starts a battle on the chosen one with the player's team.
 * updateGoddessCardData picks the ruin and starts follow; draw then derives everything from
 * activityIndex, tappedMap and the team. The choice isn't stored: selectMapInfo works it out at
 * each reading, so the drawing and the start button apply the same rule.
 */
import { BinderForm, binder, fillSlots, follow, onTap, setShown } from '../../components/base';
import type { MapInfo } from '../../config/records/chapter';
import { formMgr } from '../../core/formMgr';
import { ACTIVITY_ID } from '../../define';
import { FormPath } from '../../define/client';
import { slideTips } from '../../dialog/slideTips';
import { type Button, type Label, type Node, register } from '../../engine';
import { fightAlone, vitalityText } from '../chapter/stageStart';
import { GoddessMapItem } from './GoddessMapItem';
import { hasAward, mapsOf, nextIndexIn } from './ruins';
import { isTeamFull, showCards, teamCards } from './team';

const pickTeam = () => formMgr.openFormPath(FormPath.GODDESS_SELECT_CARD_FORM);

/** One ruin: its six maps, the player's team, and the button that starts the battle. */
export class GoddessBattleItem extends BinderForm {
  battleMapNode!: Node;
  teamNode!: Node;
  mapNameLabel!: Label;
  mapDescLabel!: Label;
  costVitalityLabel!: Label;
  addVitalityBtn!: Button;
  goddessAwardBtn!: Button;
  redNode!: Node;
  enterBattleBtn!: Button;
  startBattleBtn!: Button;

  activityIndex = 0;
  private tappedMap: MapInfo | undefined;

  /** The map that the player has tapped, while it is open, or else the next one: the ruins may begin anew. */
  get selectMapInfo(): MapInfo | undefined {
    const { tappedMap, activityIndex } = this;
    const next = nextIndexIn(activityIndex);
    // After a new start with next at 1, a tapped map 3 no longer counts, and map 1 is chosen
    // instead.
    if (tappedMap && tappedMap.index <= next) return tappedMap;
    return mapsOf(activityIndex).find(({ map }) => map.index === next)?.map;
  }

  bindComponent(): void {
    binder.bindComponent(this);
    onTap(this.enterBattleBtn, pickTeam);
    onTap(this.startBattleBtn, () => this.onClickStartSelectCard());
    onTap(this.goddessAwardBtn, () =>
      formMgr.openFormPath(FormPath.ACTIVITY_AWARD_FORM, ACTIVITY_ID.GODDESS, this.activityIndex),
    );
    onTap(this.addVitalityBtn, () => slideTips.addTips('未配置体力道具和快速购买配置'));
  }

  updateGoddessCardData(activityIndex: number): Promise<unknown> {
    this.activityIndex = activityIndex;
    // Only the index of a tapped map is checked, so one from the former ruin could otherwise stay
    // chosen here.
    this.tappedMap = undefined;
    return follow(this, this.draw);
  }

  private choose(map: MapInfo): Promise<unknown> {
    this.tappedMap = map;
    return this.draw();
  }

  private draw(): Promise<unknown> {
    const { activityIndex, selectMapInfo: chosen } = this;
    const places = mapsOf(activityIndex).map(({ map, point }) => ({
      map,
      point,
      isOpen: map.index <= nextIndexIn(activityIndex),
      isChosen: map === chosen,
    }));
    this.mapNameLabel.text = chosen?.mapName ?? '';
    this.mapDescLabel.text = chosen?.mapDesc ?? '';
    this.costVitalityLabel.text = chosen ? vitalityText(chosen) : '';
    setShown(hasAward(activityIndex), this.redNode);
    setShown(isTeamFull(), this.startBattleBtn);
    return Promise.all([
      showCards(this.teamNode, teamCards()),
      fillSlots(this.battleMapNode, GoddessMapItem, places, {
        onMake: (door) => door.addGridEvent((_door, map: MapInfo) => this.choose(map)),
      }),
    ]);
  }

  private onClickStartSelectCard(): unknown {
    // The button is hidden while the team isn't full, but the team may have changed since the last
    // draw, so this is checked again.
    if (!isTeamFull()) return pickTeam();
    const map = this.selectMapInfo;
    if (map) fightAlone(map.mapId);
  }
}
register('GoddessBattleItem', GoddessBattleItem);
