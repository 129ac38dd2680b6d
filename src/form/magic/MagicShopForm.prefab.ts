/*
 * Builds the prestige shop from the shared goods shop layout, with one section added.
 */
import { label, section } from '../../components/kit';
import { GAME_PROP_ID } from '../../define';
import { goodsShopPrefab } from '../base/screens/look';
import { MagicShopForm } from './MagicShopForm';

export default goodsShopPrefab(MagicShopForm, {
  title: '威望商城',
  icon: `image/props/${GAME_PROP_ID.PRESTIGE}`,
  color: '#4B3F7E',
  keeper: 'image/form/magic/keeper',
  // MagicShopForm writes the discount into this label. Wrapping at 172 keeps the words inside the
  // 204 wide section.
  more: (ui) => [
    section(ui, { size: [204, 100], light: true, at: [0, 134] }, [
      label(ui, 'privilegeLabel', { wrapWidth: 172, lineHeight: 26 }),
    ]),
  ],
});
