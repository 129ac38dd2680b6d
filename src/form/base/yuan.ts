/** Shows prices in real money, or in the host's own coins if the host charges those. */
import { HEADING, label, row } from '../../components/kit';
import type { Entry, Label, LabelOptions, Node, Ui } from '../../engine';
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
