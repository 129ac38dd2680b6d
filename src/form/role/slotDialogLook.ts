/*
 * Builds the shared layout for `SlotDialog` pop-ups, which differ here only in their class and
 * button text.
 */
import { button, cells, heading, label, POPUP, panel, section, stage } from '../../components/kit';
import { type ComponentClass, prefab } from '../../engine';
import { PAYMENTS, type SlotDialog } from './SlotDialog';

/**
 * The row of payments is centred at -166 + 8 * 80 / 2 = 154, where `fitPayments` also puts it for
 * up to four payments. The title is a placeholder that `initForm` replaces.
 */
export const slotDialogPrefab = (type: ComponentClass<SlotDialog>, confirm: string) =>
  prefab(type, POPUP, (ui) =>
    panel(ui, { size: [620, 400], title: '装备开槽', titleName: 'formTitleLabel', close: 'closeBtn' }, [
      stage(ui, { size: [180, 164], at: [-190, 68], color: '#2B7A75' }, [ui.node('equipNode', { scale: 1.4 })]),
      section(ui, { size: [364, 164], at: [98, 68] }, [
        heading(ui, '选择消耗', { width: 328, at: [0, 52] }),
        cells(ui, 'paymentsNode', PAYMENTS.most, { at: [PAYMENTS.left + (PAYMENTS.most * PAYMENTS.step) / 2, -18] }),
      ]),
      label(ui, 'tipLabel', { maxWidth: 550, at: [0, -52] }),
      button(ui, 'confirmBtn', { text: confirm, look: 'l', at: [0, -126] }),
    ]),
  );
