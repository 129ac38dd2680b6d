import { BinderForm, setShown } from '../../../components/base';
import { AudioMgr } from '../../../core/AudioMgr';
import { roleServerData } from '../../../data/roleServerData';
import { AUDIO_FILE_PATH, BATTLE_RESULT_TYPE } from '../../../define';
import { BATTLE_LOST_SOUND } from '../../../define/client';
import { type Node, register, type Skeleton, Sprite, tween } from '../../../engine';
import { RoleView } from '../../base/RoleView';

const { SUCCESS, ENEMY_ESCAPE, DRAW, FAILED, OUR_ESCAPE } = BATTLE_RESULT_TYPE;
const STARS_AFTER_SECONDS = 0.5;
const CONFETTI_FALL = 800;

/** The left half of a result: the gong with its title and stars, and those who stand before it. */
export class Ceremony extends BinderForm {
  raysNode!: Node;
  confettiNode!: Node;
  /** The gong hangs from the origin of this node, and swings around it. */
  gongNode!: Node;
  titlesNode!: Node;
  winNode!: Node;
  loseNode!: Node;
  drawNode!: Node;
  starSpine!: Skeleton;
  /** One child for each condition of a star. */
  starPassTipNode!: Node;
  roleNode!: Node;
  /** The sad face of the player's figure after a defeat. */
  sulkNode!: Node;
  /** The crowd that cheers: foods after a win, mice after a defeat. */
  guardNode!: Node;
  miceNode!: Node;

  /**
   * @param stars null after a battle that brings none
   * @param conditions which conditions of the stars are met, in the order of the pictures
   */
  show(resultType: number, stars: number | null, conditions: readonly boolean[]): void {
    const isWon = resultType === SUCCESS || resultType === ENEMY_ESCAPE;
    const isLost = resultType === FAILED || resultType === OUR_ESCAPE;
    setShown(isWon, this.winNode, this.raysNode, this.confettiNode);
    setShown(isLost, this.loseNode, this.miceNode);
    setShown(!isLost, this.guardNode);
    setShown(resultType === DRAW, this.drawNode);
    setShown(stars !== null, this.starSpine, this.starPassTipNode);
    if (stars === null) this.titlesNode.y = 0;
    else this.showStars(stars, conditions);
    void this.showRole(isLost);
    this.strikeGong();
    if (resultType !== DRAW) cheer(isLost ? this.miceNode : this.guardNode);
    if (isWon) this.celebrate();
    if (isLost) AudioMgr.instance().playSound(BATTLE_LOST_SOUND);
  }

  /** The fanfare would go on over the next music. */
  override onDisable(): void {
    AudioMgr.instance().stopSound();
  }

  private showStars(stars: number, conditions: readonly boolean[]): void {
    this.node.after(STARS_AFTER_SECONDS, () => this.starSpine.play(`IDLE${stars}`, false));
    this.starPassTipNode.children.forEach((condition, index) => {
      const isMet = conditions[index] ?? false;
      condition.getComponent(Sprite)!.grey = !isMet;
      condition.opacity = isMet ? 255 : 130;
      setShown(isMet, condition.child('tick'));
    });
  }

  private async showRole(isSad: boolean): Promise<void> {
    const role = roleServerData.getRoleData();
    if (!role) return;
    const figure = RoleView.create(this.roleNode);
    figure.updateRoleDirection(-1, 1.3);
    await figure.initRoleEquipData(role.uin, role.sirdarId, roleServerData.getRoomRoleData()?.equipIds);
    if (this.isValid) setShown(isSad, this.sulkNode);
  }

  /** The title falls on the gong like a mallet, and makes it swing. */
  private strikeGong(): void {
    const size = (scale: number) => ({ scaleX: scale, scaleY: scale });
    this.titlesNode.setScale(2.2);
    tween(this.titlesNode).to(0.18, size(0.9)).to(0.14, size(1), 'sineOut').start();
    const swing = tween(this.gongNode).delay(0.18);
    for (const angle of [5, -3.5, 2, -1, 0]) swing.to(0.24, { angle }, 'quadInOut');
    swing.start();
  }

  private celebrate(): void {
    AudioMgr.instance().playSound(AUDIO_FILE_PATH.GAME_OVER);
    tween(this.raysNode).by(40, { angle: -360 }).forever().start();
    this.confettiNode.children.forEach((piece, index) => {
      const seconds = 4 + (index % 5) * 0.6;
      const top = CONFETTI_FALL / 2;
      const fall = (from: number) =>
        tween(piece).by((seconds * (from + top)) / CONFETTI_FALL, { y: -from - top, angle: 360 });
      const again = () => fall(top).to(0, { y: top }).forever().start();
      fall(piece.y).to(0, { y: top }).call(again).start();
    });
  }
}
register('Ceremony', Ceremony);

/** The figures jump one after the other. */
function cheer(crowd: Node): void {
  crowd.children.forEach((figure, index) => {
    const wait = 0.14 * index;
    const { y } = figure;
    tween(figure)
      .delay(wait)
      .to(0.2, { y: y + 26 }, 'sineOut')
      .to(0.2, { y }, 'quadInOut')
      .delay(0.9 - wait)
      .forever()
      .start();
  });
}
