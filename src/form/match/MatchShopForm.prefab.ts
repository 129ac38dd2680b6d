/*
 * Builds the honour shop's screen from the shared goods shop, using the honour currency's icon and
 * the trophies as its keeper.
 */
import { picture } from '../../components/kit';
import { COST_TYPE } from '../../define';
import { goodsShopPrefab } from '../base/screens/look';
import { teamPicture } from '../team/look';
import { MatchShopForm } from './MatchShopForm';

export default goodsShopPrefab(MatchShopForm, {
  title: '荣耀商城',
  icon: picture(`currency_${COST_TYPE.HONOR}`),
  color: '#B8432F',
  keeper: teamPicture('trophies'),
});
