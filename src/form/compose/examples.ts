import { PanelHost } from '../../components/base';
import { analysesCardConfig } from '../../config/analysesCardConfig';
import type { CurrencyMap } from '../../config/records/prop';
import { formMgr } from '../../core/formMgr';
import { roleServerData } from '../../data/roleServerData';
import { COST_TYPE, PROP_SUBTYPE } from '../../define';
import { COMPOSE_TYPE, FormPath, ROLE_TEMP_DATA_ID } from '../../define/client';
import type { Examples } from '../../gallery/examples';
import { mouseEntries, upgradeEntries } from './lists';
import { MouseUpgrade } from './MouseUpgrade';

/** Opens the compose house on a tab, and taps the cards at these places of its list. */
async function house(tab: COMPOSE_TYPE, ...places: number[]) {
  const form = (await formMgr.openFormPath(FormPath.COMPOSE_FORM, tab))!;
  // On a slow machine, the screen may be shown before its panel is ready for cards.
  await form.updateSelectMenu(tab);
  for (const place of places) form.onClickCardGridEvent(form.cardList.arrItemGridDatas[place]!);
  return form;
}

/** An operator's tables may take several currencies. */
function making(costs: CurrencyMap) {
  for (const rule of Object.values(analysesCardConfig.getCardComposeRule())) rule.distCostCurrency = costs;
  return house(COMPOSE_TYPE.COMPOSE, 0);
}

export default {
  'ComposeForm.level': () => house(COMPOSE_TYPE.CARD_LEVEL, 0),
  'ComposeForm.making': () => house(COMPOSE_TYPE.COMPOSE, 0),
  'ComposeForm.twoPrices': () => making({ [COST_TYPE.COIN]: 98000, [COST_TYPE.MONEY]: 120 }),
  'ComposeForm.threePrices': () =>
    making({ [COST_TYPE.COIN]: 98000, [COST_TYPE.MONEY]: 1200, [COST_TYPE.INSURANCE]: 3600 }),
  'ComposeForm.upgrade': () => house(COMPOSE_TYPE.UPGRADE, 0, 5, 6),
  'ComposeForm.transfer': () => house(COMPOSE_TYPE.TRANSFER, 0),
  'ComposeForm.inherit': () => house(COMPOSE_TYPE.ATTR_INHERIT, 0, 1),
  async 'ComposeForm.mice'() {
    const form = await house(COMPOSE_TYPE.UPGRADE);
    form.upgradeTypeNode.emit('touch-end');
  },
  'AutoUpgradeForm.run': () => formMgr.openFormPath(FormPath.AUTO_UPGRADE_FORM),
  async 'AutoUpgradeForm.settings'() {
    const recipes = [3, 4, 6].map((star, i) => ({ star, materialCount: i + 1 }));
    roleServerData.distRoleTempDataList[ROLE_TEMP_DATA_ID.AUTO_UPGRADE_INFO] = JSON.stringify(recipes);
    (await formMgr.openFormPath(FormPath.AUTO_UPGRADE_FORM))!.updateSelectMenu(2);
  },
  PropBagForm: () =>
    formMgr.openFormPath(FormPath.PROP_BAG_FORM, PROP_SUBTYPE.CLOVER, '选择四叶草可提升强化卡片的概率', () => {}),
  SetUpgradeForm: () => formMgr.openFormPath(FormPath.SET_UPGRADE_FORM),
  UpgradeSuccForm: () => formMgr.openFormPath(FormPath.UPGRADE_SUCC_FORM, '恭喜您强化成功', upgradeEntries()[0]!),
  async MouseUpgrade() {
    const { panels, roleLeftNode } = await house(COMPOSE_TYPE.MOUSE);
    panels.hide();
    const panel = await new PanelHost(roleLeftNode).show(MouseUpgrade);
    panel?.updateUpgradeMouseData(mouseEntries()[0]!);
  },
} satisfies Examples;
