/** What is left in a treasure's pool after the player's draws. */
import type { TreasureActivityInfo, TreasureAwardInfo } from '../../config/records/activity';
import type { TreasureAwardData } from '../../protocols/records';

/** A prize as its cell shows it: `probability` is in percent, and there is no count once the whole pool is drawn. */
export type PoolPrize = Omit<TreasureAwardInfo, 'awardCount'> & { awardCount?: number };

export function poolOf(info: TreasureActivityInfo, records: readonly TreasureAwardData[]) {
  const prizes = info.arrTreasureAwardInfoList;
  const drawnOf = (prize: TreasureAwardInfo) =>
    records.find(({ awardIndex }) => awardIndex === prize.awardIndex)?.receiveAwardCount ?? 0;
  const drawn = records.reduce((sum, record) => sum + record.receiveAwardCount, 0);
  const weight = prizes.reduce((sum, prize) => sum + prize.probability, 0);
  // An operator takes a prize out by a lower number, which may be 0.
  const isOut = (prize: TreasureAwardInfo) => drawnOf(prize) >= prize.awardCount;
  const areRaresOut = prizes.every((prize) => prize.rareAward !== 1 || isOut(prize));
  const isEmpty = prizes.every(isOut);
  // The odds that are shown are always those of the full pool.
  const left = prizes
    .map((prize) => ({
      ...prize,
      awardCount: prize.awardCount - drawnOf(prize),
      probability: weight > 0 ? (prize.probability / weight) * 100 : 0,
    }))
    .filter(({ awardCount }) => awardCount > 0);
  const all = prizes.map(({ awardCount: _none, ...prize }) => ({ ...prize, probability: prize.probability / 100 }));
  const shown: PoolPrize[] = isEmpty ? all : left;
  return { drawn, areRaresOut, isEmpty, shown };
}

/** The small draw and the large one. Empty if the treasure does not have both. */
export function drawOptions({ arrOpenPropInfoList: options }: TreasureActivityInfo) {
  return options.length < 2 ? [] : options.toSorted((a, b) => a.openAwardCount - b.openAwardCount);
}
