import { BinderForm } from '../components/base';
import { analysesCardConfig } from '../config/analysesCardConfig';
import { analysesPropConfig } from '../config/analysesPropConfig';
import { MathUtil } from '../core/mathUtil';
import { propRecord } from '../data/items';
import { DATA_TYPE, MODEL_TYPE } from '../define';
import { Label, type Node, register } from '../engine';
import { fillItems } from '../form/base/PropGrid';

/** Shows all props and equipment in the tables, to check that no two look alike. */
export class PropsPage extends BinderForm {
  slotsNode!: Node;

  override async onLoad(): Promise<void> {
    const props = Object.values(analysesPropConfig.getPropInfos())
      // Skip props with the picture of another item, such as a gift bag with a single card.
      .filter(({ propID, icon }) => icon === propID)
      .map(({ propID, propName }) => ({ ...propRecord(propID), name: propName }));
    const equipment = Object.values(analysesCardConfig.distModelInfos)
      .filter(({ modelType }) => modelType === MODEL_TYPE.EQUIP)
      .map(({ modelID, modelName }) => ({
        dataType: DATA_TYPE.EQUIP,
        itemId: MathUtil.hex2int(modelID),
        name: modelName,
      }));
    const items = [...props, ...equipment];
    this.slotsNode.children.forEach((slot, i) => {
      slot.findComponent(Label)!.text = items[i]?.name;
    });
    await fillItems(this.slotsNode, items);
  }
}
register('PropsPage', PropsPage);
