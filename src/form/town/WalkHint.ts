import { BinderForm, binder } from '../../components/base';
import { formMgr } from '../../core/formMgr';
import { local } from '../../core/local';
import { GUIDE_STATUE, guideData } from '../../data/guide';
import { roleServerData } from '../../data/roleServerData';
import { FormPath } from '../../define/client';
import { type Label, platform, register } from '../../engine';

const STORED_AS = 'hasWalked';
/** Pixels after which the player has learnt to walk: more than by an accidental touch. */
const LEARNT_AFTER = 200;

const SECONDS_TO_READ = 20;

/**
 * Tells the player how to walk along the street, for a while at each visit, until somebody has done so on this device.
 * Hidden while a notice runs, since notices pass close below it.
 */
export class WalkHint extends BinderForm {
  wordsLabel!: Label;

  private startX: number | undefined;
  private shownFor = 0;

  override onLoad(): void {
    binder.bindComponent(this);
    this.wordsLabel.text = platform.isDesktop ? '按方向键或拖动街道走走' : '按住街道拖动，四处走走';
    this.node.opacity = 0;
  }

  override update(seconds: number): void {
    const x = roleServerData.getRoomRoleData()?.positionX;
    const maySteer = x !== undefined && guideData.currentGuideStatus !== GUIDE_STATUE.FORCE_GUIDE;
    this.startX = maySteer ? (this.startX ?? x) : undefined;
    if (maySteer && Math.abs(x - this.startX!) >= LEARNT_AFTER) local.setGlobalData(STORED_AS, true);
    const isNoticeShown = formMgr.getComponentByUid(FormPath.SYSTEM_MESSAGE_FROM)?.isTelling;
    const isShown = maySteer && !isNoticeShown;
    this.node.opacity = isShown ? 255 : 0;
    if (isShown) this.shownFor += seconds;
    if (this.shownFor > SECONDS_TO_READ || local.getGlobalData(STORED_AS)) this.node.active = false;
  }
}
register('WalkHint', WalkHint);
