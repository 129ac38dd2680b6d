import { COMM_CANNEL } from '../define';
import type { ChatMessageData, CookeryData, PersonalShop, RoomRoleData } from '../protocols/records';
import { isFromBlocked } from './blacklist';

const MAX_MESSAGES = 100;

/** To which talk a line belongs: each player who writes in private has one of his own. */
const talkOf = ({ channel, uin }: ChatMessageData) => (channel === COMM_CANNEL.SINGLE ? `${channel} ${uin}` : channel);

/** The index of the oldest line of the longest talk. */
function leastMissed(lines: readonly ChatMessageData[]): number {
  const talks = lines.map(talkOf);
  const lengths = new Map<string | undefined, number>();
  for (const talk of talks) lengths.set(talk, (lengths.get(talk) ?? 0) + 1);
  const longest = Math.max(...lengths.values());
  return talks.findIndex((talk) => lengths.get(talk) === longest);
}

/** Text that the player has written to others but not sent. */
interface Unsent {
  text: string;
  /** The text was sent, and the server has not answered yet. */
  isUnderWay?: boolean;
}

/** The latest chat messages, the levels of the player's dishes, and the player's market stall. */
export class GameServerData {
  /** Oldest first, at most `MAX_MESSAGES`. */
  arrChatMessageDataList: ChatMessageData[] = [];
  /** The step of a proposal of which the player was told last: both players and the state. */
  toldStep = '';
  distCookeryLevel: Record<number, number> = {};
  personalShopData: PersonalShop | null = null;
  /** Unsent text is kept here and not in the chat and mail windows, because a battle closes all windows. */
  unsentLine: (Unsent & { channel: string; to: RoomRoleData | null }) | null = null;
  unsentMail: (Unsent & { subject: string; to: Pick<RoomRoleData, 'name' | 'uin'> | null }) | null = null;

  logout(): void {
    Object.assign(this, new GameServerData());
  }

  /** Adds one line. Makes room in the longest talk, so that a busy hall or a flood displaces no word of a friend. */
  setChatMessageDataList(message: ChatMessageData): void {
    const lines = this.arrChatMessageDataList;
    lines.push(message);
    if (lines.length > MAX_MESSAGES) lines.splice(leastMissed(lines), 1);
  }

  /** Without the lines of players who have come onto the black list since. */
  getChatMessageDataList(): ChatMessageData[] {
    return this.arrChatMessageDataList.filter((line) => !isFromBlocked(line));
  }

  setCookeryDataList(list: CookeryData[]): void {
    for (const { cookeryId, cookeryLevel } of list) this.distCookeryLevel[cookeryId] = cookeryLevel;
  }

  updateCookeryLevel(distUpdateCookeryLevel: Record<number, number>): void {
    Object.assign(this.distCookeryLevel, distUpdateCookeryLevel);
  }

  getCookeryLevelById(cookeryId: number): number | undefined {
    return this.distCookeryLevel[cookeryId];
  }

  setPersonalShopData(personalShopData: PersonalShop): void {
    this.personalShopData = personalShopData;
  }

  getPersonalShopData(): PersonalShop | null {
    return this.personalShopData;
  }
}

export const gameServerData = new GameServerData();
