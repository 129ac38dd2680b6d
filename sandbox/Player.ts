import { analysesCardConfig } from '../src/config/analysesCardConfig';
import { analysesPropConfig } from '../src/config/analysesPropConfig';
import { analysesRoleConfig } from '../src/config/analysesRoleConfig';
import type { AwardPropInfo, CurrencyMap } from '../src/config/records/prop';
import { MathUtil } from '../src/core/mathUtil';
import {
  DATA_TYPE,
  DIST_CURRENCY_PROP,
  EQUIP_WEAR_STATUS,
  GAME_CODE,
  GAME_PROP_ID,
  GIFT_OPERATOR,
  MODEL_TYPE,
  NullCard,
  NullEquip,
  ROLE_BASE_ID,
} from '../src/define';
import type { Msg, MsgRoute } from '../src/protocols';
import type { AwardData, AwardItemData, CardData, EquipData, MapData, RoleData } from '../src/protocols/records';
import type { Connection } from './Connection';
import type { RoleStock } from './demoAccounts';
import { greet, leave, type ServerName, seed } from './serve';
import type { World } from './World';

const { COIN, MONEY, INSURANCE, CHEESE, HONOR, EXP, VIP } = ROLE_BASE_ID;

const NOT_ENOUGH: CurrencyMap = {
  [COIN]: GAME_CODE.NEED_MORE_COIN,
  [MONEY]: GAME_CODE.NEED_MORE_MONEY,
  [INSURANCE]: GAME_CODE.NEED_MORE_INSURANCE,
  [CHEESE]: GAME_CODE.NEED_MORE_CHEESE,
  [HONOR]: GAME_CODE.NEED_MORE_HONOR,
};

/** The currency counter that a prop stands for, if any. The client's `DIST_CURRENCY_PROP` leaves out the cheese. */
export const counterOf = (propID: string): number | undefined =>
  propID === GAME_PROP_ID.CHEESE_PROPS_ID ? CHEESE : DIST_CURRENCY_PROP[propID]?.baseId;

/** A role with all that it owns. Its methods tell the client of every change at once. */
export class Player {
  readonly role: RoleData;
  readonly values: Record<number, number>;
  readonly cards = new Map<string, CardData>();
  readonly equips = new Map<string, EquipData>();
  readonly props = new Map<number, number>();
  readonly maps = new Map<number, MapData>();
  /** Slots that the bags and the battle hand have beyond their first size. */
  readonly slots: AwardData;
  /** What each feature remembers of this player, by the name that it gave to `kept`. */
  readonly kept: Record<string, object> = {};
  /** Ids of what the player has lost since he entered. After a lost connection, his client is told to remove them. */
  readonly parted = { cards: new Set<string>(), equips: new Set<string>(), props: new Set<number>() };
  readonly connections: Partial<Record<ServerName, Connection>> = {};
  isNew = true;
  isStocked = false;

  constructor(
    readonly world: World,
    readonly uin: number,
    readonly account: { accountId: string; accountName: string },
    roleName: string,
    private readonly stock: RoleStock,
  ) {
    const now = world.now();
    this.values = { ...stock.values };
    this.slots = { ...stock.slots };
    this.role = {
      uin,
      groupId: 1,
      platformId: 1,
      sirdarId: stock.sirdarId,
      roleName,
      accountId: account.accountId,
      channel: '',
      punishMethod: 0,
      punishOrigin: 0,
      punishComment: '',
      validTime: 0,
      phoneNumber: '',
      bindPhoneTime: 0,
      buildTime: now,
      lastLoginTime: now,
      lastLoginIp: '',
      cumulativeOnlineTime: 0,
      cumulativeOfflineTime: 0,
      lastLogoutTime: 0,
      totalOnlineTime: 0,
      deviceToken: '',
      deviceId: '',
      promoterUin: 0,
      dealTime: 0,
      dealStatus: 0,
    };
  }

  /** Gives the role its first belongings, once there are tables to take them from. */
  unpack(): void {
    if (this.isStocked || Object.keys(analysesCardConfig.getCardInfos()).length === 0) return;
    this.isStocked = true;
    seed(this, this.stock.kind);
  }

  connected(connection: Connection, server: ServerName): void {
    const earlier = this.connections[server];
    if (earlier === connection) return;
    if (earlier) {
      this.disconnected(earlier);
      earlier.close('replaced');
    }
    if (connection.player) connection.player.disconnected(connection);
    Object.assign(connection, { player: this, server });
    this.connections[server] = connection;
    void this.world.guard(() => greet(server, this));
  }

  disconnected(connection: Connection): void {
    const { server } = connection;
    if (!server || this.connections[server] !== connection) return;
    delete this.connections[server];
    Object.assign(connection, { player: null, server: null });
    void this.world.guard(() => leave(server, this));
  }

  /** Logs the account out on all devices. */
  kick(): void {
    this.push('logic/notify/NotifyKickAccount', {});
    for (const connection of Object.values(this.connections)) {
      this.disconnected(connection);
      connection.close('kicked');
    }
  }

  push<R extends MsgRoute>(route: R, message: Msg<R>): void {
    this.world.push([this], route, message);
  }

  /** Whether the server plays this role. It then has no account, and nothing of it is saved. */
  get isInvented(): boolean {
    return this.account.accountName === '';
  }

  get level(): number {
    return analysesRoleConfig.getRoleLevelByExp(this.value(EXP));
  }

  get vip(): number {
    return analysesRoleConfig.getRoleVipLevel(this.value(VIP));
  }

  get wornEquips(): EquipData[] {
    const isWorn = (equip: EquipData) => equip.status === EQUIP_WEAR_STATUS.WEARING && !this.isDueBack(equip);
    return [...this.equips.values()].filter(isWorn);
  }

  /** Whether the item was lent to the player for a time that is over. What is given for good has an `expiredTime` of 0. */
  isDueBack({ expiredTime }: CardData | EquipData): boolean {
    return expiredTime > 0 && expiredTime <= this.world.now();
  }

  value(baseId: number): number {
    return this.values[baseId] ?? 0;
  }

  changeValues(changes: CurrencyMap): void {
    const entries = Object.entries(changes).map(([id, change]) => [id, this.value(Number(id)) + change] as const);
    this.setValues(Object.fromEntries(entries));
  }

  setValues(values: CurrencyMap): void {
    Object.assign(this.values, values);
    this.push('logic/notify/NotifyUpdateBaseValue', { distUpdateRoleBaseValue: values });
  }

  /** The code that says which currency is missing; undefined if the player can pay. */
  shortOf(costs: CurrencyMap): GAME_CODE | undefined {
    const missing = Object.keys(costs).find((id) => this.value(Number(id)) < costs[Number(id)]!);
    return missing ? (NOT_ENOUGH[Number(missing)] ?? GAME_CODE.NEED_MORE_CURRENCY) : undefined;
  }

  /** Takes all of these currencies, or nothing if the player has too little of one. */
  pay(costs: CurrencyMap): GAME_CODE {
    const short = this.shortOf(costs);
    if (short !== undefined) return short;
    const paid = Object.entries(costs).filter(([, cost]) => cost > 0);
    if (paid.length) this.changeValues(Object.fromEntries(paid.map(([id, cost]) => [id, -cost])));
    return GAME_CODE.SUCCESS;
  }

  propCount(propsId: number): number {
    return this.props.get(propsId) ?? 0;
  }

  /** Adds props, or removes them where the number is negative. The caller has checked that there are enough. */
  changeProps(changes: Map<number, number>): void {
    for (const [propsId, change] of changes) this.props.set(propsId, this.propCount(propsId) + change);
    const ids = [...changes.keys()];
    const gone = ids.filter((propsId) => this.propCount(propsId) <= 0);
    for (const propsId of gone) partWith(propsId, this.props, this.parted.props);
    const { uin } = this;
    this.push('logic/notify/NotifyUpdatePropDataList', {
      arrUpdatePropDataList: ids
        .filter((propsId) => this.props.has(propsId))
        .map((propsId) => ({ uin, propsId, propsCount: this.propCount(propsId) })),
      arrDeletePropIdList: gone,
      uin,
    });
  }

  takeProp(propsId: number, count: number): boolean {
    if (this.propCount(propsId) < count) return false;
    if (count > 0) this.changeProps(new Map([[propsId, -count]]));
    return true;
  }

  holds(props: readonly AwardPropInfo[]): boolean {
    return props.every(({ propID, propCount }) => this.propCount(MathUtil.hex2int(propID)) >= propCount);
  }

  /** Takes all of these currencies and props, or nothing if the player has too little of one. */
  payWith(costs: CurrencyMap, props: readonly AwardPropInfo[]): GAME_CODE {
    const paid = this.holds(props) ? this.pay(costs) : GAME_CODE.PROP_NOT_ENOUGH;
    const taken = new Map(props.map(({ propID, propCount }) => [MathUtil.hex2int(propID), -propCount]));
    if (paid === GAME_CODE.SUCCESS && taken.size) this.changeProps(taken);
    return paid;
  }

  updateCards(cards: CardData[], deletedIds: string[] = []): void {
    for (const uniqueId of deletedIds) partWith(uniqueId, this.cards, this.parted.cards);
    for (const card of cards) this.cards.set(card.uniqueId, card);
    const lists = { arrUpdateCardDataList: cards, arrDeleteUniqueIdList: deletedIds };
    this.push('logic/notify/NotifyUpdateCardDataList', lists);
  }

  updateEquips(equips: EquipData[], deletedIds: string[] = []): void {
    for (const uniqueId of deletedIds) partWith(uniqueId, this.equips, this.parted.equips);
    for (const equip of equips) this.equips.set(equip.uniqueId, equip);
    const lists = { arrUpdateEquipDataList: equips, arrDeleteUniqueIdList: deletedIds };
    this.push('logic/notify/NotifyUpdateEquipDataList', lists);
  }

  /** Gives the player awards by their ids, and returns them as the screens list them. */
  award(awards: readonly AwardPropInfo[], times = 1): AwardItemData[] {
    const items = awards.flatMap(({ propID, propCount }) => this.itemsOf(propID, propCount * times));
    this.receive(items);
    return items;
  }

  receive(items: readonly AwardItemData[]): void {
    const values: CurrencyMap = {};
    const props = new Map<number, number>();
    const cards: CardData[] = [];
    const equips: EquipData[] = [];
    for (const item of items) {
      const { dataType, baseId = 0, value = 0, propsId = 0, propsCount = 0 } = item;
      if (dataType === DATA_TYPE.ROLE) values[baseId] = (values[baseId] ?? 0) + value;
      if (dataType === DATA_TYPE.PROP) props.set(propsId, (props.get(propsId) ?? 0) + propsCount);
      if (dataType === DATA_TYPE.CARD) cards.push(fill(NullCard, item));
      if (dataType === DATA_TYPE.EQUIP) equips.push(fill(NullEquip, item));
    }
    if (Object.keys(values).length) this.changeValues(values);
    if (props.size) this.changeProps(props);
    if (cards.length) this.updateCards(cards);
    if (equips.length) this.updateEquips(equips);
  }

  newCard(cardId: number, level = 0): CardData {
    return { ...NullCard, uin: this.uin, uniqueId: MathUtil.generateUniqueID(), cardId, level };
  }

  newEquip(itemId: number, status = EQUIP_WEAR_STATUS.UN_WEAR): EquipData {
    return { ...NullEquip, uin: this.uin, uniqueId: MathUtil.generateUniqueID(), itemId, status };
  }

  /** An award's id names a currency, a gift that opens by itself, a card, equipment, or else a prop. */
  private itemsOf(propID: string, count: number): AwardItemData[] {
    const { uin } = this;
    const baseId = counterOf(propID);
    if (baseId) return [{ dataType: DATA_TYPE.ROLE, uin, baseId, value: count, type: 0 }];
    const gift = analysesPropConfig.getGiftInfoByID(propID);
    if (gift?.operator === GIFT_OPERATOR.AUTO_OPEN) {
      return analysesPropConfig.dealGiftData(uin, gift, count, this.world.now());
    }
    const id = MathUtil.hex2int(propID);
    const modelType = analysesCardConfig.getModelInfoByID(propID)?.modelType;
    const copies = <T>(make: () => T) => Array.from({ length: count }, make);
    if (modelType === MODEL_TYPE.CARD || modelType === MODEL_TYPE.ENEMY) {
      return copies(() => ({ dataType: DATA_TYPE.CARD, ...this.newCard(id) }));
    }
    if (modelType === MODEL_TYPE.EQUIP) return copies(() => ({ dataType: DATA_TYPE.EQUIP, ...this.newEquip(id) }));
    return [{ dataType: DATA_TYPE.PROP, uin, propsId: id, propsCount: count }];
  }
}

function partWith<Id>(id: Id, owned: Map<Id, unknown>, parted: Set<Id>): void {
  owned.delete(id);
  parted.add(id);
}

/** Picks from an award the fields that the record has. */
function fill<T extends object>(empty: T, item: AwardItemData): T {
  const given: Record<string, unknown> = item;
  return Object.fromEntries(Object.entries(empty).map(([name, value]) => [name, given[name] ?? value])) as T;
}
