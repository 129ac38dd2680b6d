/*
 * Opens the tower's screens for the gallery by their form paths. `satisfies` checks the table's
 * type but keeps its exact keys.
 */
import { formMgr } from '../../core/formMgr';
import { FormPath } from '../../define/client';
import type { Examples } from '../../gallery/examples';

export default {
  MagicTowerForm: () => formMgr.openFormPath(FormPath.MAGIC_TOWER_FORM),
  MagicAwardForm: () => formMgr.openFormPath(FormPath.MAGIC_AWARD_FORM),
  MagicShopForm: () => formMgr.openFormPath(FormPath.MAGIC_SHOP_FORM),
} satisfies Examples;
