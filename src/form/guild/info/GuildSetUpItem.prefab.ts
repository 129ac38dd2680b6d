/*
 * Lays out the guild's settings panel: a banner with the name and a box of facts at the left, and
 * the bulletin and the limits for joining at the right. The buttons for leaving, dissolving and
 * renaming stand below. GuildSetUpItem fills the named parts and decides which of them a player
 * sees.
 */
import {
  button,
  FONT,
  fact,
  heading,
  LEFT,
  label,
  NOTE,
  onPicture,
  RIGHT,
  section,
  text,
} from '../../../components/kit';
import { GAME_PROP_ID } from '../../../define';
import { prefab } from '../../../engine';
import { bulletinBox, guildBanner, PANEL } from '../look';
import { GuildSetUpItem } from './GuildSetUpItem';

/**
 * Each entry gives a label's name, its caption and its icon. The position in the list sets the
 * height, 105 - 42 * i, so six rows run from 105 down to -105, centred in the section. A seventh
 * would be at -147, outside the section's half height of 136.
 */
const FACTS = [
  ['guildIdLabel', '公会ID:', 'guild'],
  ['chiefManNameLabel', '会长:', 'rank'],
  ['memberCountLabel', '公会人数:', 'friend'],
  ['maxMemberCountLabel', '公会人数上限:', 'lock'],
  ['contributionLabel', '公会总贡献:', 'chest'],
  ['ownContributionLabel', '我的公会贡献', 'guildCoin'],
] as const;

/**
 * A step of 104 leaves a gap of 4 between slots that are 100 wide.
 */
const CHOICE = { size: [100, 48], stepX: 104 } as const;
const SMALL = { kind: 'secondary', look: 's', width: 120 } as const;

/**
 * The quit and dissolve buttons share one place, which works because GuildSetUpItem shows the
 * dissolve button to the chief and the quit button to everyone else.
 */
export default prefab(GuildSetUpItem, { size: PANEL }, (ui) => [
  guildBanner(ui, { size: [320, 292], at: [-284, 138] }, [
    text(ui, '公会名称', { ...onPicture(FONT.note), at: [0, 120] }),
    label(ui, 'guildNameLabel', { ...onPicture(FONT.title), maxWidth: 290, at: [0, 88] }),
  ]),
  section(
    ui,
    { size: [324, 272], at: [-284, -150] },
    FACTS.map(([name, words, icon], i) => fact(ui, name, { text: words, icon, width: 288, at: [0, 105 - 42 * i] })),
  ),

  section(ui, { size: [556, 268], at: [168, 152] }, [
    heading(ui, '公会宣言', { width: 520, at: [0, 106] }),
    bulletinBox(ui, 'bulletinEditBox', [524, 156], [0, 6]),
    button(ui, 'updateBulletinBtn', { ...SMALL, text: '更新公告', at: [200, -102] }),
  ]),
  section(ui, { size: [556, 228], at: [168, -102] }, [
    heading(ui, '申请会自动加入公会', { width: 520, at: [0, 86] }),
    text(ui, '玩家等级', { ...LEFT, fontSize: FONT.note, at: [-260, 34] }),
    ui.slots('levelSlotsNode', 4, { ...CHOICE, at: [66, 34] }),
    text(ui, '玩家vip等级', { ...LEFT, fontSize: FONT.note, at: [-260, -24] }),
    ui.slots('vipSlotsNode', 4, { ...CHOICE, at: [66, -24] }),
    button(ui, 'updateGuildLimitBtn', { ...SMALL, text: '保存条件', at: [200, -82] }),
  ]),
  ui.node('leaderHintsNode', {}, [
    text(ui, '点上面的文字即可编辑', { ...NOTE, ...LEFT, at: [-92, 50] }),
    text(ui, '都不勾选时，每份申请都要审批', { ...NOTE, ...LEFT, at: [-92, -184] }),
    text(ui, '修改公会名消耗', { ...NOTE, ...RIGHT, at: [222, -256] }),
    ui.plain({ sprite: `image/props/${GAME_PROP_ID.GUILD_NAME}`, size: [44, 44], at: [250, -256] }),
  ]),
  button(ui, 'quitGuildBtn', { text: '退出公会', kind: 'danger', at: [-33, -256] }),
  button(ui, 'deleteGuildBtn', { text: '解散公会', kind: 'danger', at: [-33, -256] }),
  button(ui, 'updateGuildNameBtn', { text: '修改公会名', kind: 'secondary', width: 160, at: [364, -256] }),
]);
