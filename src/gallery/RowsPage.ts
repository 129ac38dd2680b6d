/*
 * Shows award, rank and role rows with fixed sample data. Each sample joins a row class with a
 * function that fills the row, and GROUPS arranges the samples in three columns or blocks. The
 * prefab uses GROUPS to make the places and the page uses it again to fill them, so both work from
 * the same list.
 */
import { BinderForm } from '../components/base';
import { currencyRecord, propRecord, splitOffer } from '../data/items';
import { type Node, register } from '../engine';
import { type AwardLook, AwardRow } from '../form/base/rows/AwardRow';
import { RankRow } from '../form/base/rows/RankRow';
import { type RoleLook, RoleRow } from '../form/base/rows/RoleRow';
import { made, type Sample, type SampleGroup, showSamples } from './samples';

/**
 * The empty subclass gives the shared row a name of its own, under which it is registered and has
 * its own prefab. The two classes below do the same.
 */
export class SampleAwardRow extends AwardRow {}
register('SampleAwardRow', SampleAwardRow);

export class SampleRankRow extends RankRow {}
register('SampleRankRow', SampleRankRow);

export class SampleRoleRow extends RoleRow {}
register('SampleRoleRow', SampleRoleRow);

/**
 * The awards take different parts of this list: all four goods, the last three with slice(1), or
 * the last two with slice(2).
 */
const goods = [
  currencyRecord(2, 60),
  propRecord('0x12400010', 3),
  propRecord('0x13c00020', 2),
  currencyRecord(1, 5000),
];
/**
 * Negative counts are what the player gives and positive ones what he gets: here 20 and 10 of two
 * props for 2 of a third.
 */
const exchange = splitOffer([
  { propID: '0x12500010', propCount: -20 },
  { propID: '0x12100030', propCount: -10 },
  { propID: '0x12900010', propCount: 2 },
]);
/**
 * Progress is the number reached, then the number needed: [5, 12] is still unmet, while [5, 1] has
 * gone past its goal.
 */
const AWARDS: AwardLook[] = [
  { state: 'ready', text: '今日通关5次', action: '领取0/1', progress: [5, 5], goods },
  { state: 'unmet', text: '今日通关12次', action: '领取0/1', progress: [5, 12], goods: goods.slice(1) },
  { state: 'offer', text: '用八角和山楂干兑换保级符', action: '兑换1/5', ...exchange },
  { state: 'done', text: '今日通关1次', action: '', progress: [5, 1], goods: goods.slice(2) },
];
/**
 * The roles differ in which optional fields they have. The third has a long name and equipment,
 * but neither vip nor isOnline.
 */
const ROLES: RoleLook[] = [
  { name: '锅巴大侠', level: 72, vip: 9, note: 100237, isOnline: true },
  { name: '糯米团', level: 70, vip: 3, sirdarId: 2, note: 100052, isOnline: false },
  { name: '半夜起来巡逻灶台的夜宵小队长', level: 68, equipIds: [0x14600230], note: 101893 },
  { name: '半勺白糖', level: 65, vip: 1, sirdarId: 2, note: 100764, isOnline: true },
];

const awards = AWARDS.map((award): Sample => ['', made(SampleAwardRow, (row) => row.showAward(award))]);
const roles = ROLES.map((role): Sample => ['', made(SampleRoleRow, (row) => row.showRole(role))]);
/**
 * The same roles serve again, with rank and floor taken from the index: the second gets rank 2 and
 * '层数:85'.
 */
const ranks = ROLES.map(
  (role, i): Sample => [
    '',
    made(SampleRankRow, (row) => row.showRank(i + 1, role, `层数:${86 - i}`, '通关时间:00:06:12')),
  ],
);

/**
 * Each sample lies one step beyond the one before: the fourth award is at y 288 - 3 * 86 = 30,
 * which leaves room for the ranks from -54 down.
 */
export const GROUPS: SampleGroup[] = [
  { samples: awards, from: [-310, 288], step: [0, -86], drop: 0 },
  { samples: ranks, from: [-386, -54], step: [0, -80], drop: 0 },
  { samples: roles, from: [460, 288], step: [0, -86], drop: 0 },
];

/** Shows the rows that the lists of several features share. */
export class RowsPage extends BinderForm {
  samplesNode!: Node;

  override async onLoad(): Promise<void> {
    await showSamples(this.samplesNode, GROUPS);
  }
}
register('RowsPage', RowsPage);
