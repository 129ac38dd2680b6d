import type { ChatMessageData, CookeryData, PersonalShop, RoomRoleData } from '../protocols/records';
import { isFromBlocked } from './blacklist';

const MAX_MESSAGES = 100;

/** A mail that the player has written but not sent. */
interface UnsentMail {
  subject: string;
  text: string;
  to: Pick<RoomRoleData, 'name' | 'uin'> | null;
  /** It was sent, and the server has not answered yet. */
  isUnderWay?: boolean;
}

/** The latest chat messages, the levels of the player's dishes, and the player's market stall. */
export class GameServerData {
  /** Oldest first, at most `MAX_MESSAGES`. */
  arrChatMessageDataList: ChatMessageData[] = [];
  distCookeryLevel: Record<number, number> = {};
  personalShopData: PersonalShop | null = null;
  /** Kept here and not in the mail window, because a battle closes all windows. */
  unsentMail: UnsentMail | null = null;

  logout(): void {
    Object.assign(this, new GameServerData());
  }

  setChatMessageDataList(message: ChatMessageData): void {
    const lines = this.arrChatMessageDataList;
    lines.push(message);
    if (lines.length > MAX_MESSAGES) lines.shift();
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
