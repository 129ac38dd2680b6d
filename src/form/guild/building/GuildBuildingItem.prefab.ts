/*
 * Draws the page of one guild building: a stage with its picture, name, level and description, and
 * beside that three sections for construction, contribution and award. The node names match the
 * fields that GuildBuildingItem declares, so a rename has to be made in both files. The texts that
 * depend on the building are left out here and written by that class.
 */
import {
  button,
  COLOR,
  FONT,
  HEADING,
  heading,
  IN_BAR,
  LEFT,
  label,
  onPicture,
  plate,
  progressBar,
  RIGHT,
  row,
  section,
  stage,
  text,
} from '../../../components/kit';
import { prefab } from '../../../engine';
import { itemPlaces } from '../../base/rows/look';
import { BOARD, PICTURE } from '../activity/battleLook';
import { PANEL } from '../look';
import { GuildBuildingItem } from './GuildBuildingItem';

/**
 * Leaves 20 free on either side of the board, so that headings, labels and bars share one margin.
 */
const INNER = BOARD.width - 40;
/**
 * Positions count from a section's centre, so -EDGE is the left end of the content and EDGE the
 * right. The item, 72 wide and centred at 36 - EDGE, starts right at the left end.
 */
const EDGE = INNER / 2;

/**
 * The sections fill the same height as the stage: 176, 184 and 192 with two gaps of 8 make 568,
 * from 284 down to -284. Changing one height means moving the others.
 */
export default prefab(GuildBuildingItem, { size: PANEL }, (ui) => [
  stage(ui, { size: [PICTURE.width, 568], color: '#4F8F5A', focus: [0, 20], at: [PICTURE.x, 0] }, [
    row(ui, { gap: 12, at: [0, 236] }, [
      label(ui, 'nameLabel', { ...onPicture(38), maxWidth: 200 }),
      label(ui, 'levelLabel', { ...onPicture(FONT.page), color: COLOR.yolk, maxWidth: 90 }),
    ]),
    ui.sprite('buildingSprite', { size: [320, 320], at: [0, 20] }),
    plate(ui, { size: [308, 100], at: [0, -220] }, [
      ui.richText('descRichText', { fontSize: FONT.note, lineHeight: 28, color: COLOR.enamel, wrapWidth: 284 }),
    ]),
  ]),
  section(ui, { size: [BOARD.width, 176], at: [BOARD.x, 196] }, [
    heading(ui, '建筑升级', { width: INNER, at: [0, 60] }),
    ui.node('levelPropNode', { size: [72, 72], at: [36 - EDGE, -18] }),
    label(ui, 'materialLabel', { ...LEFT, bold: true, maxWidth: 240, at: [86 - EDGE, 2] }),
    progressBar(ui, 'levelBar', { width: 240, at: [206 - EDGE, -34] }, [text(ui, '', IN_BAR)]),
    button(ui, 'levelUpBtn', { text: '升级', kind: 'secondary', at: [EDGE - 75, -18] }),
  ]),
  section(ui, { size: [BOARD.width, 184], at: [BOARD.x, 8] }, [
    heading(ui, '贡献', { width: INNER, at: [0, 64] }),
    label(ui, 'contributionLabel', { ...LEFT, maxWidth: 236, at: [-EDGE, 22] }),
    label(ui, 'guildContributionLabel', { ...RIGHT, maxWidth: 236, at: [EDGE, 22] }),
    label(ui, 'contributionLevelLabel', { ...HEADING, ...LEFT, maxWidth: INNER, at: [-EDGE, -18] }),
    progressBar(ui, 'contributionBar', { width: INNER, at: [0, -56] }, [text(ui, '', IN_BAR)]),
  ]),
  section(ui, { size: [BOARD.width, 192], at: [BOARD.x, -188] }, [
    heading(ui, '建筑奖励', { width: INNER, at: [0, 68] }),
    label(ui, 'awardDescLabel', { ...LEFT, maxWidth: INNER, at: [-EDGE, 28] }),
    itemPlaces(ui, 'awardGridNode', 4, { anchor: [0, 0.5], at: [-EDGE, -38] }),
    button(ui, 'getAwardBtn', { text: '领取奖励', at: [EDGE - 75, -38] }),
  ]),
]);
