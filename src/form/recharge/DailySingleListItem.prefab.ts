/*
 * Lays out a daily pack's row by adding a picture and a buy button to the shared award row.
 */
import { button, COLOR } from '../../components/kit';
import { awardRowPrefab } from '../base/rows/look';
import { yuanTag } from '../base/yuan';
import { DailySingleListItem } from './DailySingleListItem';

/**
 * refreshItem shows rechargeRmbBtn only while the pack is unmet.
 */
export default awardRowPrefab(DailySingleListItem, (ui) => [
  ui.sprite('packSprite', { size: [96, 72], at: [-180, 0] }),
  button(ui, 'rechargeRmbBtn', { kind: 'secondary', at: [353, 0] }, [yuanTag(ui, { color: COLOR.enamel })]),
]);
