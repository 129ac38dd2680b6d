import type { ChatMessageData, CookeryData, PersonalShop, RoomRoleData } from '../protocols/records';

const MAX_MESSAGES = 100;

/** What a player has written to others and not sent. */
interface Unsent {
  text: string;
  /** A server has it, and has yet to answer. */
  isUnderWay?: boolean;
}

/** The latest messages, the player's dishes and his trade shop. */
export class GameServerData {
  /** The oldest first. */
  arrChatMessageDataList: ChatMessageData[] = [];
  distCookeryLevel: Record<number, number> = {};
  personalShopData: PersonalShop | null = null;
  /** These outlive their windows, which a battle closes as it begins. */
  unsentLine: (Unsent & { channel: string; to: RoomRoleData | null }) | null = null;
  unsentMail: (Unsent & { subject: string; to: Pick<RoomRoleData, 'name' | 'uin'> | null }) | null = null;

  logout(): void {
    Object.assign(this, new GameServerData());
  }

  /** Adds one message. */
  setChatMessageDataList(message: ChatMessageData): void {
    this.arrChatMessageDataList.push(message);
    if (this.arrChatMessageDataList.length > MAX_MESSAGES) this.arrChatMessageDataList.shift();
  }

  getChatMessageDataList(): ChatMessageData[] {
    return this.arrChatMessageDataList;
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
