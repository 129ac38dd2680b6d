/*
 * Lays out the guild's shop, with the goods at the left and a banner with the player's balance at
 * the right.
 */
import { COLOR, FONT, HEADING, label, onPicture, picture, row, section, text } from '../../../components/kit';
import { COST_TYPE } from '../../../define';
import { prefab } from '../../../engine';
import { guildBanner, PANEL } from '../look';
import { GuildShopItem } from './GuildShopItem';

/**
 * The goods' section ends at -120 + 326 = 206 and the banner starts at 330 - 116 = 214, which
 * leaves a gap of 8. A wider list needs a narrower banner.
 */
export default prefab(GuildShopItem, { size: PANEL }, (ui) => [
  section(ui, { size: [652, 572], at: [-120, 0] }, [ui.scrollList('goodsListNode', { size: [644, 560] })]),
  guildBanner(ui, { size: [232, 572], at: [330, 0] }, [
    text(ui, '公会商城', { ...onPicture(FONT.page), at: [0, 210] }),
    section(ui, { size: [188, 54], light: true, at: [0, 30] }, [
      row(ui, {}, [
        ui.plain({ sprite: picture(`currency_${COST_TYPE.GUILD_COIN}`), size: [36, 36] }),
        label(ui, 'balanceLabel', { ...HEADING, fontSize: FONT.name, text: '0', maxWidth: 120 }),
      ]),
    ]),
    text(ui, '公会币来自每周任务\n和公会的各项排行', { color: COLOR.enamel, lineHeight: 28, at: [0, -42] }),
  ]),
]);
