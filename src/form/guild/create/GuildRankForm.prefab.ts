/*
 * Lays out the popup for joining a guild. The ranking stands on the left with the search line
 * below it; on the right are the chosen guild's name, ID and declaration, and the buttons for
 * founding and applying. GuildRankForm declares fields with the same names and fills them.
 */
import {
  button,
  editBox,
  FONT,
  heading,
  LEFT,
  label,
  NOTE,
  onPicture,
  POPUP,
  panel,
  RIGHT,
  section,
} from '../../../components/kit';
import { Mask, prefab } from '../../../engine';
import { guildBanner } from '../look';
import { GuildRankForm } from './GuildRankForm';
import { guildRankHead } from './tableLook';

/**
 * The table head gets 736, the same width as the rows in GuildRankListItem.prefab, and sits at the
 * same x as the list, so that the columns line up. The mask cuts off a declaration that is taller
 * than 176.
 */
export default prefab(GuildRankForm, POPUP, (ui) =>
  panel(ui, { size: [1180, 640], at: [0, -26], title: '加入公会', close: 'closeBtn' }, [
    guildRankHead(ui, 736, [-192, 256]),
    ui.scrollList('guildListNode', { size: [740, 462], at: [-192, 3] }),
    editBox(ui, 'searchEditBox', { width: 596, placeholder: '输入公会名称或公会ID', at: [-262, -266] }),
    button(ui, 'searchBtn', { text: '搜索', kind: 'secondary', width: 128, at: [112, -266] }),

    guildBanner(ui, { size: [368, 276], at: [376, 138] }, [
      label(ui, 'guildNameLabel', { ...onPicture(FONT.title), maxWidth: 330, at: [0, 98] }),
    ]),
    section(ui, { size: [372, 224], at: [376, -118] }, [
      heading(ui, '公会宣言', { width: 210, at: [-63, 88] }),
      label(ui, 'guildIdLabel', { ...NOTE, ...RIGHT, maxWidth: 116, at: [168, 88] }),
      ui.plain({ size: [344, 176], at: [0, -18], with: [Mask] }, [
        label(ui, 'bulletinLabel', { ...LEFT, anchor: [0, 1], wrapWidth: 340, lineHeight: 25, at: [-168, 88] }),
      ]),
    ]),
    button(ui, 'createBtn', { text: '创建公会', kind: 'secondary', width: 176, at: [280, -266] }),
    button(ui, 'applyBtn', { text: '申请加入', width: 176, at: [472, -266] }),
  ]),
);
