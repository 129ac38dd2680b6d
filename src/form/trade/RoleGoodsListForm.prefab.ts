/*
 * Lays out the popup with one player's shop: a scrolling grid of goods on a stall, and beside it a
 * picture above a section with the shop's figures and a friend button. The node names given here
 * are the names of fields in RoleGoodsListForm, so a rename has to be made in both places.
 */
import { button, fact, HEADING, label, POPUP, panel, section, stage } from '../../components/kit';
import { prefab } from '../../engine';
import { art, bareShelves, CORNER_X, SHELVES, STALL } from './look';
import { RoleGoodsListForm } from './RoleGoodsListForm';

/**
 * Shared by the three facts and the button, which keeps them in one column.
 */
const width = 216;

export default prefab(RoleGoodsListForm, POPUP, (ui) =>
  panel(ui, { size: [948, 640], at: [0, -26], title: '个人商店', close: 'closeBtn' }, [
    stage(ui, { size: STALL, color: '#E9B062', focus: [CORNER_X, 130], at: [0, -8] }, [
      ui.plain({ sprite: art('stall') }),
      ui.scrollList('goodsListNode', {
        ...SHELVES,
        with: bareShelves('shelf', '货都卖完了，老鼠也白跑一趟', '货不多，先到先得'),
      }),
      ui.sprite('levelSprite', { size: [228, 201], at: [CORNER_X, 116] }),
      section(ui, { size: [248, 292], light: true, at: [CORNER_X, -128] }, [
        label(ui, 'titleLabel', { ...HEADING, maxWidth: 228, at: [0, 112] }),
        fact(ui, 'moneyLabel', { text: '元宝:', icon: 'ingot', width, at: [0, 58] }),
        fact(ui, 'coinLabel', { text: '金币:', icon: 'coin', width, at: [0, 12] }),
        fact(ui, 'countLabel', { text: '出售数量:', icon: 'bag', width, at: [0, -34] }),
        button(ui, 'addFriendBtn', { text: '加好友', kind: 'secondary', width, at: [0, -102] }),
      ]),
    ]),
  ]),
);
