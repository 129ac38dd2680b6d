/**
 * The lists of a role's cards, props and so on, which arrive as messages: at the login, and again after a reconnect and on
 * each new day.
 */
import { EventListener } from '../core/EventListener';
import { activityServerData } from '../data/activityServerData';
import { cardServerData } from '../data/cardServerData';
import { equipServerData } from '../data/equipServerData';
import { guildServerData } from '../data/guildServerData';
import { propServerData } from '../data/propServerData';
import { roleLevel, roleServerData } from '../data/roleServerData';
import { taskServerData } from '../data/taskServerData';
import { SERVER_NOTIFY_CLIENT_FROM as NOTIFY } from '../define/client';
import { type Meanwhile, type Message, type MessageName, ROLE_LISTS, storeChanges, type Told } from './Meanwhile';

/** Makes a function that removes what the client has and the lists of this name do not contain. Empty ones may be left out. */
function removal<Name extends MessageName, Id>(
  name: Name,
  idsOf: (list: Message<Name>) => Id[],
  known: () => Iterable<Id>,
  remove: (ids: Id[]) => void,
): (told: readonly Told[]) => void {
  return (told) => {
    const lists = told.filter((one) => one.name === name).map(({ message }) => message as Message<Name>);
    const listed = new Set(lists.flatMap(idsOf));
    remove([...known()].filter((id) => !listed.has(id)));
  };
}

/**
 * For everything that a role can lose, and all that begins anew with a day. Storing a list removes nothing, since a long
 * one may come in several messages.
 */
const REMOVALS = [
  removal(
    'NotifyCardDataList',
    (list) => list.arrCardDataList.map(({ uniqueId }) => uniqueId),
    () => cardServerData.distCardDatas.keys(),
    (ids) => cardServerData.updateCardDataList([], ids),
  ),
  removal(
    'NotifyEquipDataList',
    (list) => list.arrEquipDataList.map(({ uniqueId }) => uniqueId),
    () => equipServerData.distEquipDatas.keys(),
    (ids) => equipServerData.updateEquipDataList([], ids),
  ),
  removal(
    'NotifyPropDataList',
    (list) => list.arrPropDataList.map(({ propsId }) => propsId),
    () => Object.keys(propServerData.distPropDatas).map(Number),
    (ids) => propServerData.updatePropDataList([], ids),
  ),
  removal(
    'NotifyTaskDataList',
    (list) => list.arrTaskDataList.map(({ taskId }) => taskId),
    () => Object.keys(taskServerData.distTaskDatas).map(Number),
    (ids) => {
      for (const id of ids) taskServerData.updateTaskData([], id);
    },
  ),
  // The words whose bits are taken awards. A task whose word isn't known would count as awarded.
  removal(
    'NotifyTaskAwardList',
    (list) => list.arrTaskAwardDataList.map(({ awardIndex }) => awardIndex),
    () => Object.keys(taskServerData.distTaskAwardValues).map(Number),
    (ids) => {
      for (const id of ids) taskServerData.distTaskAwardValues[id] = 0;
    },
  ),
  removal(
    'NotifyAwardStatusList',
    (list) => list.arrAwardStatusList.map(({ awardIndex }) => awardIndex),
    () => Object.keys(activityServerData.distAwardStatusList).map(Number),
    (ids) => {
      for (const awardIndex of ids) activityServerData.updateAwardStatus({ awardIndex, awardStatus: 0 });
    },
  ),
];

/** Who has left his guild is told of none. */
function leaveUntoldGuild(told: readonly Told[]): void {
  const isTold = told.some(({ name }) => name === 'NotifyGuildData' || name === 'NotifyUpdateGuildData');
  if (!isTold) guildServerData.updateGuildData(null);
}

/** The lists that the server was asked for. */
export class RoleLists {
  /** What the server has told since it was asked; null when no lists are expected. */
  private told: Told[] | null = null;
  private readonly waiting: ((isComplete: boolean) => void)[] = [];

  constructor(private readonly meanwhile: Meanwhile) {}

  /** Call this before asking. */
  expect(): void {
    this.told ??= this.meanwhile.begin();
  }

  /** Call this when the line was lost, and the rest of the lists with it. */
  forget(): void {
    this.end(false);
  }

  private end(isComplete: boolean): void {
    if (this.told) this.meanwhile.end(this.told);
    this.told = null;
    for (const resolve of this.waiting.splice(0)) resolve(isComplete);
  }

  /** Resolves to whether all lists have come, once that is certain. */
  arrival(): Promise<boolean> {
    return this.told ? new Promise((resolve) => this.waiting.push(resolve)) : Promise.resolve(false);
  }

  /** Call this when a login has brought all lists. Each was stored as it came, perhaps over a newer change. */
  complete(): void {
    if (this.told) storeChanges(this.told, ROLE_LISTS);
    this.end(true);
  }

  /** Call this when all lists have come again. */
  completeAgain(): void {
    const { told } = this;
    if (!told) return;
    for (const removeLost of [...REMOVALS, leaveUntoldGuild]) removeLost(told);
    this.complete();
    roleServerData.updateCurrentRoleLevel(roleLevel());
    // Some screens wait for these changes, and lists send no events.
    EventListener.emit(NOTIFY.NOTIFY_UPDATE_PROP_DATA, roleServerData.getCurrentUin());
    EventListener.emit(NOTIFY.NOTIFY_UPDATE_GUILD_DATA, guildServerData.getGuildData());
  }
}
