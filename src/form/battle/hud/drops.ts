/** What beaten mice leave on the field, its way into the bag, and the prize of a first pass. */
import { binder, hide, onTap, show } from '../../../components/base';
import { analysesPropConfig } from '../../../config/analysesPropConfig';
import { AudioMgr } from '../../../core/AudioMgr';
import { EventListener } from '../../../core/EventListener';
import { formMgr } from '../../../core/formMgr';
import { systemTimeMgr } from '../../../core/systemTimeMgr';
import { BATTLE_DROP_TYPE } from '../../../define';
import { BATTLE_EVENT } from '../../../define/battle';
import { FormPath } from '../../../define/constant';
import { instantiate, type Point } from '../../../engine';
import type { BattleDropModel } from '../../../scene/battle/model/BattleDropModel';
import { CardGrid } from '../../base/CardGrid';
import { modelNameOf, type PropRecord, propNameOf, propRecord } from '../../base/items';
import { BattleDropPropView } from '../BattleDropPropView';
import type { BattleForm } from '../BattleForm';
import { asCardRecord } from './slots';

const PICK_SOUND = 'sound/effect/1003';
const POOL_SIZE = 10;
/** So near a finger or the pointer picks a drop up. */
const REACH = 50;
const { AWARD, CARD, CARD_TYPE } = BATTLE_DROP_TYPE;

export interface CollectedDrop {
  awardTime: number;
  gridData: PropRecord;
}

/** All views are made now, none while the battle runs. */
export async function initDropViewPool(form: BattleForm): Promise<void> {
  const prefab = await form.loadAsset('prefabs/form/battle/BattleDropPropView', 'prefab');
  for (let i = 0; prefab && i < POOL_SIZE; i++) {
    const view = instantiate(prefab).getComponent(BattleDropPropView)!;
    binder.bindComponent(view);
    hide(view);
    form.node.addChild(view.node);
    form.arrBattleDropViewPoolList.push(view);
  }
}

/** Null when all views are in use. */
export function addBattleDropView(form: BattleForm, drop: BattleDropModel): BattleDropPropView | null {
  const view = form.arrBattleDropViewPoolList.find(({ node }) => !node.active) ?? null;
  view?.initBattleDropPropData(drop);
  show(view);
  return view;
}

/** A prop flies to the target and is told as collected; a card goes to the scene, which puts it into the hand. */
export function removeBattleDropView(form: BattleForm, drop: BattleDropModel, target: Point): CollectedDrop | null {
  const view = form.arrBattleDropViewPoolList.find(
    (one) => one.isLying && one.battleDropModel?.uniqueId === drop.uniqueId,
  );
  if (!view || !drop.battleDropData) return null;
  const { battleDropType, propID = '', propCount = 0 } = drop.battleDropData;
  if (battleDropType === CARD || battleDropType === CARD_TYPE) form.battleBaseScene.autoBattleDropView(view);
  if (battleDropType !== AWARD) return null;
  view.flyTo(target);
  AudioMgr.instance().playSound(PICK_SOUND);
  updateDropPropName(form, drop);
  return { awardTime: systemTimeMgr.systemTime, gridData: propRecord(propID, propCount) };
}

export function removeAllBattleDropView(form: BattleForm, keptPropID?: string): void {
  for (const view of form.arrBattleDropViewPoolList) {
    const data = view.battleDropModel?.battleDropData;
    if (data?.battleDropType !== AWARD || data.propID !== keptPropID) hide(view);
  }
}

export function updateDropViewWithList(form: BattleForm): void {
  for (const view of form.arrBattleDropViewPoolList) if (view.isLying) view.onUpdateMove();
}

export function pickBattleDropPropViewList(form: BattleForm, point: Point): BattleDropPropView[] {
  const isNear = (offset: number) => offset > -REACH && offset <= REACH;
  return form.arrBattleDropViewPoolList.filter(
    ({ isLying, node }) => isLying && isNear(point.x - node.x) && isNear(point.y - node.y),
  );
}

export function updateDropPropName(form: BattleForm, drop: BattleDropModel): void {
  const name = nameOf(drop);
  form.dropPropLabel.text = name && `获取:${name}`;
}

function nameOf({ battleDropData: data, battleDropCard: card }: BattleDropModel): string {
  if (data?.battleDropType === AWARD) {
    return `${propNameOf(data.propID ?? '')}x${data.propCount}`;
  }
  if (!card) return modelNameOf(data?.modelID ?? '');
  return `${card.level}星${modelNameOf(card.cardId)}`;
}

/** A card is held out to the player first; any other prize opens its screen at once. */
export function moveFirstAwardView(
  form: BattleForm,
  mapId: number,
  drop: BattleDropModel,
  prize: { propID: string },
): void {
  const card = analysesPropConfig.getGiftCardInfo(prize.propID);
  if (!card) {
    void openFirstPassAward(mapId, drop);
    return;
  }
  const cell = form.battleAwardNode.findComponent(CardGrid) ?? CardGrid.create(form.battleAwardNode);
  cell.updateItem(asCardRecord(card), 0);
  // A tap on the card reaches its holder too, like one on the light and the words around it.
  cell.addGridEvent(() => {});
  onTap(form.battleAwardNode, () => {
    hide(form.battleAwardNode);
    void openFirstPassAward(mapId, drop);
  });
  show(form.battleAwardNode);
}

/** That screen leads on to the result, and so must its absence. */
async function openFirstPassAward(mapId: number, drop: BattleDropModel): Promise<void> {
  const opened = await formMgr.openFormPath(FormPath.FIRST_PASS_AWARD_FORM, mapId, drop.battleDropData);
  if (!opened) EventListener.emit(BATTLE_EVENT.SHOW_GAME_OVER_FORM);
}
