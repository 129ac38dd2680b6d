import { hide, loadPrefab, makePart, onTap, show } from '../../../components/base';
import { analysesPropConfig } from '../../../config/analysesPropConfig';
import { AudioMgr } from '../../../core/AudioMgr';
import { EventListener } from '../../../core/EventListener';
import { formMgr } from '../../../core/formMgr';
import { systemTimeMgr } from '../../../core/systemTimeMgr';
import { modelNameOf, propNameOf, propRecord } from '../../../data/items';
import { BATTLE_DROP_TYPE } from '../../../define';
import { BATTLE_EVENT } from '../../../define/battle';
import { FormPath } from '../../../define/client';
import type { Point } from '../../../engine';
import type { BattleDropModel } from '../../../scene/battle/model/BattleDropModel';
import type { CollectedDrop } from '../../../scene/battle/scenes/hud';
import { CardGrid } from '../../base/CardGrid';
import { BattleDropPropView } from '../BattleDropPropView';
import type { BattleForm } from '../BattleForm';
import { asCardRecord } from './Slots';

const PICK_SOUND = 'sound/effect/1003';
const POOL_SIZE = 10;
/** The distance in pixels within which a finger or the pointer picks up a drop. */
const REACH = 50;
const { AWARD, CARD, CARD_TYPE } = BATTLE_DROP_TYPE;

/** What beaten mice drop on the field, its way into the bag, and the prize for the first win on a map. */
export class Drops {
  /** A view is free while it is hidden. */
  readonly arrBattleDropViewPoolList: BattleDropPropView[] = [];

  constructor(private readonly hud: BattleForm) {}

  /** Makes all views before the battle, so that none has to be made while it runs. */
  async open(): Promise<void> {
    const { hud } = this;
    const prefab = await loadPrefab(hud.node, 'BattleDropPropView');
    for (let i = 0; prefab && i < POOL_SIZE; i++) {
      const view = makePart(prefab, BattleDropPropView);
      hide(view);
      hud.node.addChild(view.node);
      this.arrBattleDropViewPoolList.push(view);
    }
  }

  /** Shows a drop on the field. Returns null when all views are in use. */
  addBattleDropView(drop: BattleDropModel): BattleDropPropView | null {
    const view = this.arrBattleDropViewPoolList.find(({ node }) => !node.active) ?? null;
    view?.initBattleDropPropData(drop);
    show(view);
    return view;
  }

  /**
   * Collects a drop. A prop flies to the target, and its record is returned. A card goes to the scene, which puts it
   * into the hand.
   */
  removeBattleDropView(drop: BattleDropModel, target: Point): CollectedDrop | null {
    const view = this.arrBattleDropViewPoolList.find(
      (one) => one.isLying && one.battleDropModel?.uniqueId === drop.uniqueId,
    );
    if (!view || !drop.battleDropData) return null;
    const { battleDropType, propID = '', propCount = 0 } = drop.battleDropData;
    if (battleDropType === CARD || battleDropType === CARD_TYPE) this.hud.battleBaseScene.autoBattleDropView(view);
    if (battleDropType !== AWARD) return null;
    view.flyTo(target);
    AudioMgr.instance().playSound(PICK_SOUND);
    this.updateDropPropName(drop);
    return { awardTime: systemTimeMgr.systemTime, gridData: propRecord(propID, propCount) };
  }

  /** Hides all drops, except for a prize with the id `keptPropID`. */
  removeAllBattleDropView(keptPropID?: string): void {
    for (const view of this.arrBattleDropViewPoolList) {
      const data = view.battleDropModel?.battleDropData;
      if (data?.battleDropType !== AWARD || data.propID !== keptPropID) hide(view);
    }
  }

  /** Moves the views along with their drops. */
  updateDropViewWithList(): void {
    for (const view of this.arrBattleDropViewPoolList) if (view.isLying) view.onUpdateMove();
  }

  /** The drops that a finger or the pointer at this point picks up. */
  pickBattleDropPropViewList(point: Point): BattleDropPropView[] {
    const isNear = (offset: number) => offset > -REACH && offset <= REACH;
    return this.arrBattleDropViewPoolList.filter(
      ({ isLying, node }) => isLying && isNear(point.x - node.x) && isNear(point.y - node.y),
    );
  }

  /** Shows the name of the last find beside the bag button. */
  updateDropPropName(drop: BattleDropModel): void {
    this.hud.dropPropLabel.text = `获取:${nameOf(drop)}`;
  }

  /** Called when the battle begins again. */
  forget(): void {
    this.hud.dropPropLabel.text = '';
    hide(this.hud.battleAwardNode);
  }

  // ---------------------------------------------------------------- the prize for a first win

  /** Presents the prize. A card is shown large until the player taps it. Any other prize opens its screen at once. */
  moveFirstAwardView(mapId: number, drop: BattleDropModel, prize: { propID: string }): void {
    const { battleAwardNode } = this.hud;
    const card = analysesPropConfig.getGiftCardInfo(prize.propID);
    if (!card) {
      void openFirstPassAward(mapId, drop);
      return;
    }
    const cell = battleAwardNode.findComponent(CardGrid) ?? CardGrid.create(battleAwardNode);
    cell.updateItem(asCardRecord(card), 0);
    // Without this listener a tap would open the tips of the card. The node around it hears the tap too.
    cell.addGridEvent(() => {});
    onTap(battleAwardNode, () => {
      hide(battleAwardNode);
      void openFirstPassAward(mapId, drop);
    });
    show(battleAwardNode);
  }

  /** Whether the player is still being shown the prize, whose screen then opens the result. */
  get isPrizeDue(): boolean {
    const path = FormPath.FIRST_PASS_AWARD_FORM;
    return this.hud.battleAwardNode.active || formMgr.checkFormIsLoading(path) || formMgr.checkFormIsShowing(path);
  }
}

function nameOf({ battleDropData: data, battleDropCard: card }: BattleDropModel): string {
  if (data?.battleDropType === AWARD) {
    return `${propNameOf(data.propID ?? '')}x${data.propCount}`;
  }
  if (!card) return modelNameOf(data?.modelID ?? '');
  return `${card.level}星${modelNameOf(card.cardId)}`;
}

/** The screen of the prize opens the result when it closes. If it fails to open, the result comes at once. */
async function openFirstPassAward(mapId: number, drop: BattleDropModel): Promise<void> {
  const opened = await formMgr.openFormPath(FormPath.FIRST_PASS_AWARD_FORM, mapId, drop.battleDropData);
  if (!opened) EventListener.emit(BATTLE_EVENT.SHOW_GAME_OVER_FORM);
}
