/*
 * Lays out the recharge tab: the VIP progress on top, the list of tiers below it, and a speech
 * bubble at the side. The bubble has the sprite and position of the one in `ShopForm`, which is
 * hidden while this tab is open.
 */
import { button, FONT, HEADING, IN_BAR, LEFT, label, progressBar, section } from '../../components/kit';
import { prefab } from '../../engine';
import { SPEECH } from './look';
import { ShopRecharge } from './ShopRecharge';

/**
 * `vipBtn` has to stay a direct child of the section, because `ShopRecharge` hides the button's
 * parent to take away the whole VIP bar.
 */
export default prefab(ShopRecharge, {}, (ui) => [
  section(ui, { size: [626, 84], light: true, at: [-118, 190] }, [
    ui.sprite('vipSprite', { size: [84, 39], at: [-256, 0] }),
    label(ui, 'nextLevelLabel', { ...HEADING, ...LEFT, fontSize: FONT.note, maxWidth: 340, at: [-200, 17] }),
    progressBar(ui, 'vipProgressBar', { width: 340, at: [-30, -15] }, [label(ui, 'progressLabel', IN_BAR)]),
    button(ui, 'vipBtn', { text: '查看特权', width: 140, at: [228, 0] }),
  ]),
  ui.scrollList('tierListNode', { size: [626, 420], at: [-118, -66] }),
  ui.plain({ sprite: 'image/form/shop/speech', at: [326, 24] }, [
    label(ui, 'doubleDescLabel', { ...SPEECH, wrapWidth: 184 }),
  ]),
]);
