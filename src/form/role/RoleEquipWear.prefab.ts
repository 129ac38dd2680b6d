/*
 * Lays out the figure, a frame for each entry of `ARR_EQUIP_POS_ICON_LIST` around it, and name,
 * level and experience below. A frame bears the `icon` of its entry as name, and `RoleEquipWear`
 * finds it by that name.
 */
import { COLOR, FONT, HEADING, label, NOTE, progressBar, text } from '../../components/kit';
import { DIST_EQUIP_POS_TYPE } from '../../define';
import { ARR_EQUIP_POS_ICON_LIST } from '../../define/client';
import { prefab } from '../../engine';
import { art } from './look';
import { RoleEquipWear } from './RoleEquipWear';

/**
 * Shared by figure and frames, so that they stay aligned. The captions divide their font size by
 * this scale: enlarged 1.15 times, they come out at `FONT.note` again.
 */
const GROUP = { at: [0, 6], scale: 1.15 } as const;

export default prefab(RoleEquipWear, { size: [740, 520], sprite: art('cupboard') }, (ui) => [
  ui.node('figureNode', GROUP),
  ui.node(
    'framesNode',
    GROUP,
    ARR_EQUIP_POS_ICON_LIST.map(({ icon, pos, x, y }) =>
      ui.plain({ name: icon, sprite: art('equip_bg'), size: [80, 80], at: [x, y] }, [
        ui.plain({ name: `equipIconNode${pos}`, sprite: art(icon), at: [0, 10] }),
        text(ui, DIST_EQUIP_POS_TYPE[pos]!, { ...NOTE, fontSize: FONT.note / GROUP.scale, bold: true, at: [0, -22] }),
      ]),
    ),
  ),
  ui.plain({ name: 'roleNameNode', sprite: 'image/title/0x15100001', size: [150, 29], at: [-155, -226] }, [
    label(ui, 'roleNameLabel', { bold: true, color: COLOR.yolk, maxWidth: 136 }),
  ]),
  label(ui, 'roleLevelLabel', { ...HEADING, at: [-40, -226] }),
  label(ui, 'levelLabel', { ...HEADING, fontSize: FONT.count, at: [115, -214] }),
  progressBar(ui, 'levelProgressBar', { width: 306, scale: 0.75, at: [115, -235] }),
]);
