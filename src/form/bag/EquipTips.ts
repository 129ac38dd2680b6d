/*
 * Fills the tip of one piece of equipment. updateData stores the piece, writes the head and the
 * description, gathers attributes and gems, and then lets showSections decide by position and
 * content what is visible. Only after that are the attribute cells filled and the figure dressed,
 * because a hidden figure is not dressed at all. The exchange button later hands over the stored
 * piece.
 */
import { onTap } from '../../components/base';
import { analysesCardConfig } from '../../config/analysesCardConfig';
import { analysesConfig } from '../../config/analysesConfig';
import { analysesEquipConfig } from '../../config/analysesEquipConfig';
import { analysesPropConfig } from '../../config/analysesPropConfig';
import { formMgr } from '../../core/formMgr';
import { MathUtil } from '../../core/mathUtil';
import { systemTimeMgr } from '../../core/systemTimeMgr';
import { EMPTY_SOCKET, equipServerData } from '../../data/equipServerData';
import { type ItemRecord, propRecord } from '../../data/items';
import { DATA_TYPE, EQUIP_POS_TYPE, NullEquip, PROP_TYPE } from '../../define';
import { FormPath } from '../../define/client';
import { baseTips } from '../../dialog/messageBox';
import { type Button, type Label, type Node, register } from '../../engine';
import type { EquipData } from '../../protocols/records';
import { showItem } from '../base/PropGrid';
import { positionOf } from '../base/RoleFigure';
import { showEquipAttrs, tryOn } from './equipParts';
import { PropPanel } from './PropPanel';
import { equipExpiryLine, gemSkill } from './tipTexts';

const { COSTUME, MAIN_WEAPON, SUB_WEAPON, SUPER_WEAPON, WING } = EQUIP_POS_TYPE;
/**
 * A socket is one number with three meanings: this value is a closed socket, EMPTY_SOCKET an open
 * one without a gem, and anything above that the id of a gem.
 */
const CLOSED_SOCKET = 0;

/** The positions of equipment that has gems. */
const WITH_GEMS = [COSTUME, SUB_WEAPON, MAIN_WEAPON, SUPER_WEAPON];
/** The positions of equipment that is shown on a figure. */
const WITH_FIGURE = [...WITH_GEMS, WING];
/** The positions of equipment whose tip shows gems in place of a description. */
const WITH_GEMS_FOR_DESC = [COSTUME, SUB_WEAPON];

/** The tip of a piece of equipment: its attributes, its gems, and how it looks when worn. */
export class EquipTips extends PropPanel {
  equipAttrNode!: Node;
  equipAttrGridNode!: Node;
  equipAttrDescLabel!: Label;
  equipGemNode!: Node;
  gemGridNode!: Node;
  gemLockGridNode!: Node;
  equipDescNode!: Node;
  equipDescLabel!: Label;
  equipShowNode!: Node;
  equipViewNode!: Node;
  equipOriginBtn!: Button;
  exchangePropBtn!: Button;

  equipData: EquipData = NullEquip;

  protected override wire(): void {
    // The description label is filled even when its section gives way to the gems, so this button
    // can still show the whole text.
    onTap(this.equipOriginBtn, () => baseTips.openView(this.equipDescLabel.text));
    onTap(this.exchangePropBtn, () => this.onClickExchangeProp());
  }

  /** The figure stands beside the text, so the higher one of them counts. */
  protected override get bodyHeight(): number {
    // A hidden figure counts as 0. With 210 of text beside a figure section of 300 the body is 300
    // high; without the figure it is 210.
    return Math.max(super.bodyHeight, this.equipShowNode.active ? this.equipShowNode.height : 0);
  }

  async updateData(record: ItemRecord): Promise<void> {
    const equip = { ...NullEquip, ...record, dataType: DATA_TYPE.EQUIP };
    this.equipData = equip;
    this.showCell(equip);
    const model = analysesCardConfig.getModelInfoByID(MathUtil.dec2hex(equip.itemId));
    // An exchange is offered only in the bag, and only for a model that the exchange configuration
    // lists.
    const isExchanged = this.isBagForm && analysesEquipConfig.getEquipExchangesById(model?.modelID ?? '') !== undefined;
    // This is set before the early return, so a piece without a model does not keep the button of
    // the piece before.
    this.exchangePropBtn.node.active = isExchanged;
    if (!model) return;

    this.showTitle(model.modelName, PROP_TYPE.EQUIPMENT, equipExpiryLine(equip.expiredTime, this.isBagForm));
    this.equipDescLabel.text = model.modelDesc;
    // Fixed attributes come first, then the piece's own. Entries whose attrId is 0 or less are
    // left out, so they neither fill a cell nor count as attributes in showSections.
    const attrs = [
      ...analysesEquipConfig.getFixedAttrValueList(equip),
      ...analysesEquipConfig.getEquipAttrValueList(equip).filter(({ attrId }) => attrId > 0),
    ];
    const gems = equipServerData.getEquipGemIds(equip);
    this.showGems(gems);
    this.showSections(model.pos, attrs.length > 0, gems.some(isGem));
    // This has to follow showSections, which would switch the figure on again by position, and
    // come before the check below, which then skips dressing it. The exchange button thus takes
    // the place of the preview.
    if (isExchanged) this.equipShowNode.active = false;
    // The figure wears the player's own costume and main weapon, without the one at the shown
    // piece's position, and then the piece itself. For a main weapon that leaves the costume and
    // the new weapon.
    await Promise.all([
      showEquipAttrs(this.equipAttrGridNode, attrs),
      this.equipShowNode.active && tryOn(this.equipViewNode, [...wornBeside(model.pos), equip.itemId]),
    ]);
  }

  /**
   * A costume with a gem shows its gems and no description, a main weapon with a gem shows both,
   * and a wing shows its figure and description but no gems. Without any gem the description is
   * visible at every position.
   */
  private showSections(pos: EQUIP_POS_TYPE, hasAttrs: boolean, hasGems: boolean): void {
    this.equipAttrNode.active = hasAttrs;
    this.equipAttrDescLabel.node.active = !hasAttrs;
    this.equipShowNode.active = WITH_FIGURE.includes(pos);
    this.equipGemNode.active = hasGems && WITH_GEMS.includes(pos);
    this.equipDescNode.active = !(hasGems && WITH_GEMS_FOR_DESC.includes(pos));
  }

  /**
   * The index of a gem is also the index of its cell and its lock, so there must not be more gems
   * than the three slots of the layout. A closed socket shows the lock, an open one without a gem
   * shows neither lock nor gem.
   */
  private showGems(gems: readonly number[]): void {
    gems.forEach((gem, slot) => {
      const gemID = MathUtil.dec2hex(gem);
      this.gemLockGridNode.children[slot]!.active = gem === CLOSED_SOCKET;
      const cell = showItem(this.gemGridNode.children[slot]!, isGem(gem) ? propRecord(gemID) : null);
      cell.addGridEvent(() => this.onClickEquipGem(gemID));
    });
  }

  /**
   * Nothing opens if the id has no gem skill text. Otherwise the description of the prop comes
   * first, or nothing in its place if the prop is unknown.
   */
  onClickEquipGem(gemID: string): unknown {
    const text = gemSkill(gemID)?.text;
    return text && baseTips.openView(`${analysesPropConfig.getPropInfoByID(gemID)?.propDesc ?? ''} ${text}`);
  }

  onClickExchangeProp(): unknown {
    return formMgr.openFormPath(
      FormPath.EQUIP_EXCHANGE_FORM,
      analysesConfig.getLabelById('equip_exchange'),
      this.equipData,
    );
  }
}
register('EquipTips', EquipTips);

/**
 * An open socket without a gem is no gem, hence the strict comparison.
 */
const isGem = (socket: number) => socket > EMPTY_SOCKET;

/** What the figure wears besides the shown piece: the player's own costume and main weapon. */
const wornBeside = (pos: EQUIP_POS_TYPE): number[] =>
  equipServerData
    .getRoleWearEquipList(systemTimeMgr.systemTime)
    .map(({ itemId }) => itemId)
    .filter((itemId) => positionOf(itemId) !== pos && [COSTUME, MAIN_WEAPON].includes(positionOf(itemId)));
