/*
 * Lays out the gem panel for `RoleEquipUpgrade`: the piece with its three sockets above, the costs
 * or a hint below, and two buttons at the side. The class puts together names such as `lockBtn0`
 * from a socket number, so names and fields must change together.
 */
import { button, COLOR, cells, FONT, LEFT, label, onPicture, RIGHT, section, text } from '../../components/kit';
import { COST_TYPE } from '../../define';
import { prefab } from '../../engine';
import { amount } from '../base/workbench';
import { workPlace } from './look';
import { RoleEquipUpgrade } from './RoleEquipUpgrade';

/**
 * Serves as name suffix and as position: `(slot - 1) * 150` gives x = -150, 0 and 150. The cost
 * amounts use the same numbers and land at (56, 36), (56, 0) and (156, 0).
 */
const SLOTS = [0, 1, 2] as const;

/**
 * `costNode` and `nextStepLabel` can overlap in one section, because the class shows just one of
 * them at a time.
 */
export default prefab(RoleEquipUpgrade, { size: [740, 520] }, (ui) => [
  workPlace(ui, 'mould', { size: [740, 380], at: [0, 70] }, [
    text(ui, '宝石', { ...onPicture(FONT.name), ...LEFT, at: [-346, 156] }),
    ui.node('equipGridNode', { at: [0, 102], scale: 1.35 }),
    ...SLOTS.map((slot) =>
      ui.plain({ at: [(slot - 1) * 150, -48] }, [
        ui.node(`gemGridNode${slot}`),
        ui.button(`lockBtn${slot}`, { size: [96, 96] }, [
          ui.plain({ sprite: 'image/icon/lock', at: [0, 10] }),
          text(ui, '点击开槽', { ...onPicture(FONT.note), at: [0, -26] }),
        ]),
        button(ui, `detachGemBtn${slot}`, { text: '拆卸', kind: 'secondary', look: 's', at: [0, -100] }),
      ]),
    ),
  ]),
  section(ui, { size: [524, 128], at: [-108, -196] }, [
    ui.node('costNode', {}, [
      cells(ui, 'materialGridNode', 3, { at: [-132, 16] }),
      label(ui, 'materialTipLabel', { ...LEFT, maxWidth: 300, at: [-246, -42] }),
      label(ui, 'currencyNotEnoughText', { ...RIGHT, fontSize: FONT.note, color: COLOR.chilliDark, at: [246, -42] }),
      text(ui, '花费', { ...LEFT, at: [10, 36] }),
      ...SLOTS.map((i) =>
        amount(ui, `currencyCostLabel${i}`, COST_TYPE.COIN, [i === 2 ? 156 : 56, i ? 0 : 36], `currencyIconNode${i}`),
      ),
    ]),
    label(ui, 'nextStepLabel', { maxWidth: 492 }),
  ]),
  button(ui, 'openEquipGemBagBtn', { text: '可镶嵌宝石', kind: 'secondary', width: 200, at: [268, -158] }),
  button(ui, 'equipUpgradeBtn', { text: '强化', look: 'l', at: [268, -226] }),
]);
