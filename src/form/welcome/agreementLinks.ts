import { onTap } from '../../components/base';
import { formMgr } from '../../core/formMgr';
import { ARR_AGREEMENT_FORM, ARR_GAME_PROTOCOL_FORM, FormPath } from '../../define/client';
import { Label, type Node } from '../../engine';
import { host } from '../../hosts';

/** Turns the labels below a node into links to the agreements of this host. Labels that are left over are hidden. */
export function showAgreementLinks(holder: Node, ending = ''): void {
  const links = host.hasOwnAgreements
    ? ARR_GAME_PROTOCOL_FORM.map(({ agreementName, type, typeName }) => ({
        agreementName,
        open: () => formMgr.openFormPath(FormPath.GAME_PROTOCOL_FORM, type, typeName),
      }))
    : ARR_AGREEMENT_FORM.map(({ agreementName, type, aids }) => ({
        agreementName,
        open: () => formMgr.openFormPath(FormPath.AGREEMENT_FORM, type, aids),
      }));
  holder.findComponents(Label).forEach((label, i) => {
    const link = links[i];
    label.node.active = link !== undefined;
    if (!link) return;
    label.text = link.agreementName + ending;
    onTap(label.node, link.open);
  });
}
