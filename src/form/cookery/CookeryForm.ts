import { BaseForm, follow, loadPrefab, playTap } from '../../components/base';
import { BaseMenu } from '../../components/menu';
import { analysesConfig } from '../../config/analysesConfig';
import type { MenuLabelInfo } from '../../config/records/scene';
import { baseData } from '../../data/baseData';
import { FormPath } from '../../define/client';
import { type Button, type Node, register } from '../../engine';
import { fetchCollection } from '../base/collection';
import { DishBoard } from './DishBoard';

const tabs = () => analysesConfig.getFormMenuLabelByType('cookery') ?? [];
/** The type of the dishes in a tab; 0 if the tab has none. */
const dishTypeOf = ({ menuIndex, distMenuVerifyType }: MenuLabelInfo) => Number(distMenuVerifyType?.[menuIndex]) || 0;

/** Cookery: dishes that make cards stronger in battle, a tab for each type. */
export class CookeryForm extends BaseForm {
  static override prefabPath = FormPath.COOKERY_FROM;
  override currencyBar = 'wanted' as const;

  closeBtn!: Button;
  baseMenuNode!: Node;
  dishBoardNode!: Node;
  baseMenu!: BaseMenu;
  board!: DishBoard;

  override async loadForm(): Promise<void> {
    this.closeWith(this.closeBtn);
    this.board = this.dishBoardNode.getComponent(DishBoard)!;
    this.baseMenu = this.baseMenuNode.getComponent(BaseMenu)!;
    const [menuNode] = await Promise.all([loadPrefab(this.node, 'CookeryMenuGrid'), this.board.initCookeryCardInfo()]);
    this.board.collectCardLabel.text = '收集卡牌';
    await this.baseMenu.init({
      menuNode,
      direction: 'vertical',
      arrMenuLabelInfoList: tabs(),
      callBack: (tab) => {
        playTap();
        this.updateSelectMenu(tab);
      },
    });
  }

  override initForm(tab = 0): void {
    this.updateSelectMenu(tab);
    void follow(this, this.updateMenuRedDot);
    void fetchCollection();
  }

  updateSelectMenu(tab: number): void {
    this.baseMenu.updateMenuStatus(tab);
    const label = tabs().find(({ menuIndex }) => menuIndex === tab);
    this.board.updateCookeryByType((label && dishTypeOf(label)) || this.board.cookeryType);
  }

  private updateMenuRedDot(): void {
    const dotted = baseData.dottedPlaces(FormPath.COOKERY_FROM);
    const withDish = tabs().filter((label) => dotted.includes(dishTypeOf(label)));
    this.baseMenu.showRedDots(withDish.map(({ menuIndex }) => menuIndex));
  }
}
register('CookeryForm', CookeryForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.COOKERY_FROM]: CookeryForm;
  }
}
