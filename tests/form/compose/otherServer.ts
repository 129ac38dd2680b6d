/**
 * What a player raises at a server by other authors, who know what was agreed with the client and nothing of the stand-in.
 * The reply tells him that it has worked, and no more. What he owns now he is told piece by piece, some time later: first
 * what he has paid.
 */
import { onTestFinished } from 'vitest';
import type { Player } from '../../../sandbox/Player';
import { type Answer, type Handler, handlers } from '../../../sandbox/serve';
import { analysesCardConfig as cards } from '../../../src/config/analysesCardConfig';
import { analysesCookeryConfig } from '../../../src/config/analysesCookeryConfig';
import { analysesEquipConfig as gems } from '../../../src/config/analysesEquipConfig';
import { analysesPropConfig } from '../../../src/config/analysesPropConfig';
import { analysesRoleConfig } from '../../../src/config/analysesRoleConfig';
import type { AwardPropInfo, CurrencyMap } from '../../../src/config/records/prop';
import { MathUtil } from '../../../src/core/mathUtil';
import { DAY } from '../../../src/core/timeUtil';
import { COST_TYPE, GAME_CODE, NullCard } from '../../../src/define';
import type { ApiRoute, Msg, MsgRoute, Req } from '../../../src/protocols';
import type { CardData, EquipData, RoleSkillData, TrainSkillData } from '../../../src/protocols/records';

const { SUCCESS, CARD_NOT_EXIST, PROP_NOT_ENOUGH, CONFIG_NOT_EXIST } = GAME_CODE;
const { hex2int, dec2hex } = MathUtil;
const { COIN } = COST_TYPE;

export interface Freedoms {
  /** Seconds between the reply and the first message about it, and between each message and the next. */
  tells: number;
  /** Whether a card that was raised or transferred is another one now, with an id of its own. */
  renews: boolean;
}

/**
 * These areas limit which routes `answers` may contain; the mapped type then ties each handler to
 * the request and reply of its own route.
 */
type Area = 'card' | 'equip' | 'cookery' | 'train' | 'goddess';
type Route = Extract<ApiRoute, `logic/${Area}/${string}`>;
type Answers = { [R in Route]?: (request: Req<R>) => Answer<R> };

const SOCKETS = ['gem0', 'gem1', 'gem2'] as const;
/**
 * `InlayEquipGem` fills only sockets with exactly this value, so a socket with any other number is
 * not on offer.
 */
const EMPTY = 1;

/**
 * Builds new records, so the lists that come from the configuration keep their counts.
 */
const times = (props: readonly AwardPropInfo[], factor: number) =>
  props.map(({ propID, propCount }) => ({ propID, propCount: propCount * factor }));
/**
 * Turns the numeric id of a request into the hex form that the configuration uses; `sell` turns it
 * back.
 */
const one = (propsId: number) => [{ propID: dec2hex(propsId), propCount: 1 }];

export class OtherServer {
  /** Whether upgrades of cards succeed. */
  isLucky = true;
  /**
   * Levels by cookeryId, where a missing dish counts as level 0. The tests fill this before the
   * login, and `listsFor` reports it there.
   */
  readonly dishes: Record<number, number> = {};
  readonly skills = new Map<number, RoleSkillData>();
  /**
   * Starts empty whatever the player has, so the first level bought for a kind of card is level 1.
   */
  private readonly cardLevels: Record<number, number> = {};
  private readonly training = new Map<number, TrainSkillData>();
  private readonly freedoms: Freedoms;
  /** What is still to be told. */
  private readonly news: (() => void)[] = [];
  private lastId = 0;

  constructor(
    private readonly player: Player,
    freedoms: Partial<Freedoms> = {},
  ) {
    // The defaults stand first so that given values win: `{ tells: 1 }` still leaves `renews`
    // false.
    this.freedoms = { tells: 0.3, renews: false, ...freedoms };
    // Field initialisers run before this body, so `answers` is complete when it is installed.
    this.replaceStandIn();
  }

  private tell<R extends MsgRoute>(route: R, message: Msg<R>): void {
    // The copy is taken now, because the message goes out later and must show the state at this
    // step and not what further calls have made of it.
    const told = structuredClone(message);
    this.news.push(() => this.player.push(route, told));
  }

  private newId = () => `neighbour ${++this.lastId}`;

  /**
   * The player's own cards change at once, while the client hears of it only when the queue is
   * sent. In between, a request for a deleted card is refused although the client still shows that
   * card.
   */
  private tellCards(arrUpdateCardDataList: CardData[], ...arrDeleteUniqueIdList: string[]): void {
    for (const uniqueId of arrDeleteUniqueIdList) this.player.cards.delete(uniqueId);
    for (const card of arrUpdateCardDataList) this.player.cards.set(card.uniqueId, card);
    this.tell('logic/notify/NotifyUpdateCardDataList', { arrUpdateCardDataList, arrDeleteUniqueIdList });
  }

  private changeCard(card: CardData, changes: Partial<CardData>): GAME_CODE {
    const { renews } = this.freedoms;
    // With `renews` the removal is a message of its own, ahead of the new card. For the length of
    // `tells` the client therefore knows of neither.
    if (renews) this.tellCards([], card.uniqueId);
    this.tellCards([{ ...card, ...changes, uniqueId: renews ? this.newId() : card.uniqueId }]);
    return SUCCESS;
  }

  private changeEquip(equip: EquipData, changes: Partial<EquipData>): void {
    const changed = { ...equip, ...changes };
    this.player.equips.set(equip.uniqueId, changed);
    const arrUpdateEquipDataList = [changed];
    this.tell('logic/notify/NotifyUpdateEquipDataList', { arrUpdateEquipDataList, arrDeleteUniqueIdList: [] });
  }

  /** Takes all or nothing, and then makes the change that was paid for. */
  private sell(props: readonly AwardPropInfo[], prices: CurrencyMap, change: () => unknown): GAME_CODE {
    const { player } = this;
    // Prices arrive as costs or as negative changes to a balance; -500 and 500 both become a cost
    // of 500.
    const costs = Object.fromEntries(Object.entries(prices).map(([id, price]) => [id, Math.abs(price)]));
    // Both checks come before anything is taken, so a refusal leaves the player untouched and
    // queues no news.
    const short = player.shortOf(costs);
    if (short !== undefined) return short;
    if (!player.holds(props)) return PROP_NOT_ENOUGH;
    // Each prop gets its own message. The count is read anew in each round, so a prop listed twice
    // goes from 5 to 4 and then to 3. One that is used up stays in the map with 0 and is told as
    // an update, not as a deletion.
    for (const { propID, propCount } of props) {
      const propsId = hex2int(propID);
      const propsCount = player.propCount(propsId) - propCount;
      player.props.set(propsId, propsCount);
      const lists = { arrUpdatePropDataList: [{ propsId, propsCount }], arrDeletePropIdList: [] };
      this.tell('logic/notify/NotifyUpdatePropDataList', { uin: player.uin, ...lists });
    }
    for (const [id, cost] of Object.entries(costs)) player.values[Number(id)] = player.value(Number(id)) - cost;
    change();
    // Read after `change` and told last, even if nothing was charged. An inlaid gem thus gives
    // three messages, for the prop, the equipment and an empty set of values, which at the default
    // delay go out 0.3, 0.6 and 0.9 seconds later.
    const left = Object.fromEntries(Object.keys(costs).map((id) => [id, player.value(Number(id))]));
    this.tell('logic/notify/NotifyUpdateBaseValue', { distUpdateRoleBaseValue: left });
    return SUCCESS;
  }

  private readonly answers: Answers = {
    'logic/card/CardUpgrade': ({ uniqueId, arrUniqueIds, assistantId, costType }) => {
      const card = this.player.cards.get(uniqueId);
      // Ids without a card drop out here, so a shorter list than was asked for means that at least
      // one material is gone.
      const materials = arrUniqueIds.flatMap((id) => this.player.cards.get(id) ?? []);
      if (!card || materials.length < arrUniqueIds.length) return CARD_NOT_EXIST;
      // Only the code and the price are used from this result; whether the upgrade works depends
      // on `isLucky` alone.
      const rate = cards.calculateUpgradeCardRate(card, materials, costType, assistantId, 1, 0, 0, 0);
      if (rate.code !== SUCCESS) return rate.code;
      const code = this.sell(assistantId ? one(assistantId) : [], rate.distDeltaBaseValues, () => {
        // Materials are lost on failure too, unless the request has a costType. They are told one
        // by one, before the raised card.
        if (!costType) for (const material of materials) this.tellCards([], material.uniqueId);
        if (this.isLucky) this.changeCard(card, { level: card.level + 1 });
      });
      // Reads as `(code || this.isLucky) ? code : {...}`. A refusal and a success both return the
      // bare code; only an upgrade that was paid for and failed carries the status. This needs
      // SUCCESS to be falsy.
      return code || this.isLucky ? code : { code, upgradeStatus: GAME_CODE.FAILED };
    },
    'logic/card/CardTransfer': ({ uniqueId, costType }) => {
      const card = this.player.cards.get(uniqueId);
      const rule = card && cards.getCardTransferByID(dec2hex(card.cardId));
      // Takes the entry behind the card's own: in a list A, B, C, card B becomes C, while C finds
      // nothing and is refused. A card that is not in the list gets the first entry, since indexOf
      // gives -1.
      const next = rule?.arrTransCardIDList[rule.arrTransCardIDList.indexOf(dec2hex(card!.cardId)) + 1];
      if (!next) return CARD_NOT_EXIST;
      const { distDeltaBaseValues } = cards.calculateTransferCardRate(card!, costType, 1, 0, 0);
      const vouchers = rule!.arrTransPropIDList.map((propID) => ({ propID, propCount: 1 }));
      // Only the cardId changes, so the card keeps its level. No chance is rolled.
      return this.sell(vouchers, distDeltaBaseValues, () => this.changeCard(card!, { cardId: hex2int(next) }));
    },
    'logic/card/CardCompose': ({ cardId, spicesId, makeCount }) => {
      const rule = cards.getCardComposeRuleByID(dec2hex(cardId));
      const spice = analysesPropConfig.getSpiceInfoByID(dec2hex(spicesId));
      if (!rule) return CONFIG_NOT_EXIST;
      // The needs of one card: a formula, the materials and, if the id is known, a spice. `times`
      // multiplies them by `makeCount`, so four cards take four formulas.
      const props = [...one(hex2int(rule.formulaID)), ...rule.arrMaterialInfoList, ...(spice ? [spice] : [])];
      const price = (rule.distCostCurrency[COIN] ?? 0) + (spice?.distCostCurrency[COIN] ?? 0);
      return this.sell(times(props, makeCount), { [COIN]: price * makeCount }, () => {
        const card = { ...NullCard, uin: this.player.uin, cardId, level: spice?.level ?? 0 };
        // Each card gets its own id and its own message, so the client sees a batch arrive piece
        // by piece.
        for (let made = 0; made < makeCount; made++) this.tellCards([{ ...card, uniqueId: this.newId() }]);
      });
    },
    'logic/card/CardLevelUp': ({ cardId }) => {
      const level = (this.cardLevels[cardId] ?? 0) + 1;
      const step = cards.getCardLevelUpCostInfoByLevel(dec2hex(cardId), level);
      if (!step) return GAME_CODE.CARD_LEVEL_LIMIT;
      // The kinds and the counts of the materials stand in two lists that are matched by position.
      const materials = cards
        .getCardLevelUpInfoByID(dec2hex(cardId))!
        .arrMaterialInfoList.map(({ propID }, i) => ({ propID, propCount: step.arrMaterialCountList[i]! }));
      // Only the first currency entry is read, and it is charged as coins. The new level is stored
      // inside the change, so a refusal does not raise it.
      return this.sell(materials, { [COIN]: step.arrCostCurrencyList[0]!.value }, () => {
        const { uin } = this.player;
        this.cardLevels[cardId] = level;
        this.tell('logic/notify/NotifyUpdateCardLevelData', { uin, cardLevelData: { uin, cardId, level } });
      });
    },
    'logic/card/GetCardLevelDataList': () => CARD_NOT_EXIST,
    'logic/card/CardAttrFresh': ({ uniqueId, freshPropsId }) => {
      const card = this.player.cards.get(uniqueId)!;
      // Adds to whatever time remains: with 10 days left the talent lasts 40, and one that has run
      // out lasts 30 from now.
      const randAttrTime = Math.max(card.randAttrTime, this.player.world.now()) + 30 * DAY;
      return this.sell(one(freshPropsId), {}, () => this.tellCards([{ ...card, randAttrTime }]));
    },

    'logic/equip/TrainEquipAttr': ({ uniqueId, equipId }) => {
      const equip = this.player.equips.get(uniqueId)!;
      const { arrMaterialInfoList, distCostCurrency } = gems.getTrainEquipRuleInfoByID(dec2hex(equipId))!;
      // Goes round from 1 to 2 to 3 and back to 1, so a training always gives a visibly different
      // value without any chance.
      const attrValue3 = (equip.attrValue3 % 3) + 1;
      return this.sell(arrMaterialInfoList, distCostCurrency, () => this.changeEquip(equip, { attrValue3 }));
    },
    'logic/equip/InlayEquipGem': ({ uniqueId, gemId }) => {
      const equip = this.player.equips.get(uniqueId)!;
      // The last free socket is filled: with three free ones the gem goes into gem2, not gem0. A
      // client that assumes the first one would show the wrong socket.
      const socket = SOCKETS.findLast((name) => equip[name] === EMPTY);
      if (!socket) return GAME_CODE.EQUIP_NOT_ENOUGH_SLOT;
      return this.sell(one(gemId), {}, () => this.changeEquip(equip, { [socket]: gemId }));
    },
    'logic/equip/UpgradeEquipGem': ({ uniqueId, gemId }) => {
      const equip = this.player.equips.get(uniqueId)!;
      const socket = SOCKETS.find((name) => equip[name] === gemId);
      const { baseGemID, level } = gems.getGemLevelByID(dec2hex(gemId))!;
      // The next gem has the same base and a level one higher; its key is the hex id. At the
      // highest level there is none, and the answer is the same code as for a gem that is not in
      // the equipment.
      const next = Object.entries(gems.getGemLevels()).find(
        ([, gem]) => gem.baseGemID === baseGemID && gem.level === level + 1,
      );
      if (!socket || !next) return GAME_CODE.GEM_NOT_IN_ITEM;
      const { arrUpgradeGemPropList, distCurrencyCost } = gems.getGemUpgradeByLevel(level)!;
      const raise = () => this.changeEquip(equip, { [socket]: hex2int(next[0]) });
      return this.sell(arrUpgradeGemPropList, distCurrencyCost, raise);
    },

    'logic/cookery/UpgradeCookery': ({ cookeryId }) => {
      const level = (this.dishes[cookeryId] ?? 0) + 1;
      const material = analysesCookeryConfig.getCookeryUpgradeMatByLevel(dec2hex(cookeryId), level);
      if (!material) return GAME_CODE.COOKERY_UPGRADE_LEVEL_ERROR;
      return this.sell([material], {}, () => {
        this.dishes[cookeryId] = level;
        this.tell('logic/notify/NotifyUpdateCookeryLevel', { distUpdateCookeryLevel: { [cookeryId]: level } });
      });
    },
    'logic/train/UpgradeCardSkill': ({ cardId, propsId }) =>
      this.sell(one(propsId), {}, () => {
        // A card without lessons starts from zeros. Each call adds 50 points, so two calls give
        // 100.
        const before = this.training.get(cardId) ?? { cardId, trainType: 0, skillPoint: 0, endTime: 0, exp: 0 };
        const trainSkillData = { ...before, skillPoint: before.skillPoint + 50 };
        this.training.set(cardId, trainSkillData);
        this.tell('logic/notify/NotifyUpdateTrainSkill', { trainSkillData });
      }),
    'logic/goddess/RoleSkillLevelUp': ({ skillId }) => {
      const skill = this.skills.get(skillId)!;
      const next = analysesRoleConfig.getRoleSkillTaskByLevel(skillId, skill.skillLevel + 1);
      if (!next) return GAME_CODE.ROLE_SKILL_LEVEL_UP_TO_LIMIT;
      // The task record serves as the price, through its propID and count, and also gives the new
      // level. Progress is neither checked nor reset here.
      return this.sell([next], {}, () => {
        const roleSkillData = { ...skill, skillLevel: next.level };
        this.skills.set(skillId, roleSkillData);
        this.tell('logic/notify/NotifyUpdateRoleSkillData', { roleSkillData });
      });
    },
  };

  private spread(): void {
    const { tells } = this.freedoms;
    // Taking the messages out of the queue keeps them from being sent twice. Delays count from
    // this moment for each request: at `tells` 1, three messages go out after 1, 2 and 3 seconds,
    // and those of a request half a second later fall in between.
    for (const [i, send] of this.news.splice(0).entries()) this.player.world.after(1000 * tells * (i + 1), send);
  }

  /** At a login, the stand-in would tell of its own dishes, lessons and skills. */
  private listsFor(route: MsgRoute): object | undefined {
    // The result is laid over the message in `replaceStandIn`. Lessons are told as an empty list,
    // and for other routes undefined adds nothing.
    const dishes = Object.entries(this.dishes);
    if (route === 'logic/notify/NotifyCookeryDataList')
      return { arrCookeryDataList: dishes.map(([id, cookeryLevel]) => ({ cookeryId: Number(id), cookeryLevel })) };
    if (route === 'logic/notify/NotifyTrainSkillList') return { arrTrainSkillDataList: [] };
    if (route === 'logic/notify/NotifyRoleSkillData') return { arrRoleSkillDataList: [...this.skills.values()] };
    return undefined;
  }

  /** Answers in place of the stand-in until the test ends. */
  private replaceStandIn(): void {
    const { world } = this.player;
    // A copy is needed, because the shared map itself is changed below.
    const before = new Map(handlers);
    for (const [route, answer] of Object.entries(this.answers) as [Route, (request: unknown) => unknown][]) {
      const run: Handler['run'] = (request, _caller, later) => {
        // The queue is still empty when this is handed over, as `answer` fills it afterwards. The
        // news must therefore be spread only once the answer has been worked out.
        later(() => this.spread());
        return answer(request);
      };
      // Routes that are not in `answers` keep the handler they had.
      handlers.set(route, { forPlayers: true, run });
    }
    const push = world.push.bind(world);
    world.push = (players, route, message) => push(players, route, { ...message, ...this.listsFor(route) });
    onTestFinished(() => {
      // The map is emptied and refilled, not replaced, because other modules hold the same object.
      handlers.clear();
      for (const [route, handler] of before) handlers.set(route, handler);
    });
  }
}
