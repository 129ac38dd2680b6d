/** Shows prices in real money, or in the host's own coins if the host charges those. */
import { setPicture } from '../../components/base';
import { HEADING, label, picture, row, text } from '../../components/kit';
import {
  type Bound,
  type Button,
  type Entry,
  Label,
  type LabelOptions,
  type Node,
  Sprite,
  type Ui,
} from '../../engine';
import { host } from '../../hosts';

interface YuanTag {
  rechargeValueLabel: Label | null;
  douYinNode: Node | null;
}

export function showYuan({ rechargeValueLabel, douYinNode }: YuanTag, yuan: number, words = `￥${yuan}`): void {
  const { coinsPerYuan } = host;
  douYinNode!.active = Boolean(coinsPerYuan);
  rechargeValueLabel!.text = coinsPerYuan ? yuan * coinsPerYuan : words;
}

/** The icon of the host's coin and the amount. `showYuan` fills both. */
export function yuanTag<C extends YuanTag>(own: Ui<C>, { at, ...style }: LabelOptions = {}): Entry {
  const ui = own as unknown as Ui<YuanTag>;
  return row(ui, { gap: 4, at: at ?? [0, 2] }, [
    ui.node('douYinNode', { sprite: 'image/form/recharge/host_coin', size: [28, 28], active: false }),
    label(ui, 'rechargeValueLabel', { ...HEADING, ...style }),
  ]);
}

/** A button whose picture holds its price. `showPriced` fills it. */
export const pricedButton = <C>(ui: Ui<C>, name: Bound<C, Button>, at: readonly [x: number, y: number]): Entry =>
  ui.button(name, { sprite: {}, size: [154, 58], at }, [
    ui.plain({ sprite: picture('button_primary_m'), size: [154, 58], active: false }, [
      text(ui, '', { ...HEADING, at: [0, 2] }),
    ]),
  ]);

/**
 * Each operator has prices of his own. One that no picture holds is written on a plain button.
 * @param path of the picture with this price; '' if there is none
 */
export async function showPriced({ node }: Button, yuan: number, path: string): Promise<void> {
  const sprite = node.getComponent(Sprite)!;
  const plain = node.children[0]!;
  plain.findComponent(Label)!.text = `￥${yuan}`;
  await setPicture(sprite, path);
  if (node.isValid) plain.active = !sprite.frame;
}
