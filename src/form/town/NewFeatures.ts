import { BinderForm, onTap } from '../../components/base';
import { EventListener } from '../../core/EventListener';
import { formMgr } from '../../core/formMgr';
import { baseData } from '../../data/baseData';
import {
  GUIDE_TYPE,
  type GuideMissInfo,
  guideData,
  MISS_CLICK_FORM,
  OPERATION_DATA_TYPE,
  openedText,
} from '../../data/guide';
import { COMPOSE_TYPE, FORM_EVENT, FormPath } from '../../define/client';
import { instantiate, type Label, type Node, type Point, register, tween } from '../../engine';
import type { FeatureButtons } from './FeatureButtons';

const FLIGHT_SECONDS = 0.5;
/** These have no button: after the tap, the player walks to their houses. */
const IN_BUILDINGS = [FormPath.MAGIC_TOWER_FORM, FormPath.TRADE_FORM] as string[];
/** The buttons of these stand in their places at once. */
const WITHOUT_FLIGHT = [FormPath.WISH_AWARD_FORM, FormPath.FOUR_MATCH_FORM] as string[];

interface Flight {
  path: string;
  icon: Node;
  from: Point;
}

/**
 * Lets the guide point at a screen's button. Does nothing if this build doesn't have the screen, because the guide
 * points there until the screen has been opened.
 */
export async function promptFor(row: GuideMissInfo | undefined, buttons: FeatureButtons): Promise<void> {
  const path = row?.formPath ?? '';
  const node = buttons.nodeOf(path);
  if (!node?.active || !formMgr.hasForm(path)) return;
  // After a stage, the chapter map covers the town: the tap that the guide asks for would hit the map.
  if (formMgr.checkFormIsShowing(FormPath.CHAPTER_FORM)) return;
  // The guide of the compose house raises a card's level, so it waits until the player can pay for that.
  if (path === FormPath.COMPOSE_FORM && !baseData.distRedDotDataList[path]?.[COMPOSE_TYPE.CARD_LEVEL]) return;
  guideData.registerTarget(path, node);
  await guideData.show(row);
}

/**
 * Shows the features that the last battle has opened in the middle of the town. After a tap, they fly to their places.
 */
export class NewFeatures extends BinderForm {
  addFormNode!: Node;
  openFormLabel!: Label;

  announce(rows: readonly GuideMissInfo[], buttons: FeatureButtons): void {
    const flies = ({ formPath = '' }: GuideMissInfo) =>
      buttons.nodeOf(formPath) !== undefined && !WITHOUT_FLIGHT.includes(formPath);
    const features = rows.filter(({ guideType }) => guideType === GUIDE_TYPE.FORM);
    const shown = features.filter((row) => IN_BUILDINGS.includes(row.formPath ?? '') || flies(row));
    const icons = new Map<string, Node>();
    for (const node of [...this.addFormNode.children]) node.destroy();
    for (const { formPath = '' } of shown.filter(flies)) {
      icons.set(formPath, this.addCopy(buttons.nodeOf(formPath)!.child('icon')!));
      buttons.awaited.add(formPath);
    }
    this.node.active = shown.length > 0;
    this.openFormLabel.text = openedText(shown);
    onTap(this.node, () => {
      // All buttons are shown before the flights begin, since each new one moves its neighbours.
      for (const path of icons.keys()) buttons.admit(path);
      const flights = [...icons].map(([path, icon]) => ({ path, icon, from: icon.worldPosition }));
      for (const flight of flights) this.fly(flight, buttons);
      for (const row of shown) walkToBuilding(row);
      this.node.active = false;
    });
  }

  private addCopy(icon: Node): Node {
    const copy = instantiate(icon);
    copy.setPosition(0, 0);
    copy.setScale(1);
    this.addFormNode.addChild(copy);
    return copy;
  }

  private fly({ path, icon, from }: Flight, buttons: FeatureButtons): void {
    const screen = this.node.parent!;
    const button = buttons.nodeOf(path)!;
    const { x, y } = screen.toLocal(button.child('icon')!.worldPosition);
    const prompt = MISS_CLICK_FORM.find(({ formPath }) => formPath === path);
    screen.addChild(icon);
    icon.worldPosition = from;
    button.opacity = 0;
    tween(icon)
      .to(FLIGHT_SECONDS, { x, y }, 'quadInOut')
      .call(() => {
        icon.destroy();
        button.opacity = 255;
        return promptFor(prompt, buttons);
      })
      .start();
  }
}
register('NewFeatures', NewFeatures);

function walkToBuilding({ formPath = '', arrEndOperationInfoList: [go] }: GuideMissInfo): void {
  if (!IN_BUILDINGS.includes(formPath) || go?.operationData.operationDataType !== OPERATION_DATA_TYPE.TOWN) return;
  EventListener.emit(FORM_EVENT.MOVE_TO_NPC, go.operationData.formPath);
}
