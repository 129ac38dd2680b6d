import { plainName, plainWords } from '../../core/words';
import { battleServerData } from '../../data/battleServerData';
import { isFromBlocked } from '../../data/blacklist';
import { roleServerData } from '../../data/roleServerData';
import { MARRY_STATUS, MESSAGE_TYPE } from '../../define';
import type { Message } from '../../dialog/message';
import { baseTips } from '../../dialog/messageBox';
import { request } from '../../dialog/request';
import { slideTips } from '../../dialog/slideTips';
import type { Node } from '../../engine';
import type { Errand } from '../../net/Errands';
import { logicClient } from '../../net/LogicClient';
import type { ChatMessageData } from '../../protocols/records';
import { proposalView } from '../marry/proposal';
import { joinTeam } from '../team/invitation';

/** The number of the sender's characters for which the message box has room. */
const LONGEST_WORDS = 60;
/** Seconds for which a refusal keeps back questions of its kind: everybody's, and those of the same stranger. */
const [PAUSE, PAUSE_OF_STRANGER] = [10, 30];

const isFriend = (sender: Question['sender']) => typeof sender === 'number' && roleServerData.isFriend(sender);

interface Question extends Pick<Message, 'text' | 'onSure' | 'stands'> {
  kind: 'team' | 'guild' | 'proposal';
  /** The player who asks: his number, or only his name. */
  sender: number | string | undefined;
}

const joinGuild = (guildId: number) =>
  request(null, () => logicClient.ApiAgreeJoinGuild(guildId), {
    as: 'toast',
    lost: null,
    done: () => slideTips.addTips('加入公会成功'),
  });

/**
 * Invitations from other players, as questions in the message box. Declining one sends nothing to the server.
 *
 * Nothing keeps a player from sending hundreds. So a refusal gives time for the game, and then only the latest question
 * that strangers have sent meanwhile is asked. Those of friends are all asked.
 */
export class Invitations {
  /** The kinds of questions that wait after a refusal, and the players who wait longer, each with the kind. */
  private readonly paused = new Set<string>();
  /** The latest question of each player and kind, until he gets an answer, which counts for all that he has sent. */
  private readonly latest = new Map<string, Message>();
  /** The last news about a proposal that the player was shown. */
  private toldStep = '';

  /** @param overlay is there until the session ends. Then nothing is asked any more, and the pauses are forgotten. */
  constructor(private readonly overlay: Node) {}

  private readonly isInGame = () => this.overlay.isValid && this.overlay.activeInHierarchy;

  readonly notifyGuildInviteData = (record: ChatMessageData): unknown => {
    const { roleName, guildName, guildId = 0 } = record;
    return this.ask(record, {
      kind: 'guild',
      sender: roleName,
      text: `${plainName(roleName)} 邀请您加入${plainName(guildName)} 公会,是否同意`,
      onSure: () => joinGuild(guildId),
    });
  };

  readonly notifyTeamInviteData = (record: ChatMessageData): unknown => {
    const { desc, mapId = 0, teamId = 0, inviteUin = 0 } = record;
    return this.ask(record, {
      kind: 'team',
      sender: inviteUin,
      text: plainWords(desc ?? '', LONGEST_WORDS),
      onSure: () => joinTeam(mapId, teamId),
      // While the invitation waits, a battle may begin, or the player may join the same team by an earlier invitation.
      stands: () => battleServerData.battleCurrentMapId === 0 && battleServerData.getTeamData()?.teamId !== teamId,
    });
  };

  /**
   * Tells the player the news about a proposal. The server may send the same news twice, so a text that he was told last
   * is ignored. Only a new proposal is told again in the same words.
   */
  readonly notifyMarryInviteData = (record: ChatMessageData): unknown => {
    const { marryStatus, uin, mateUin } = record;
    const { news, follow, step } = proposalView(record);
    const isRefusal = marryStatus === MARRY_STATUS.REFUSE_MARRY && mateUin === roleServerData.getCurrentUin();
    if (isRefusal) this.refuse('proposal', uin);
    const isProposal = step === 'answer';
    if (!news || (news === this.toldStep && !isProposal)) return;
    this.toldStep = news;
    if (!isProposal) return baseTips.show({ unasked: 'marriage', text: news, onSure: follow, stands: this.isInGame });
    return this.ask(record, { kind: 'proposal', sender: uin, text: news, onSure: follow });
  };

  /**
   * Call this when the chat's line is back. What was told on the dead one is lost, but the server can be asked for a
   * proposal that waits for the player, or for the yes to his own.
   */
  readonly catchUp = (): unknown => logicClient.errands.run(this.findProposal);

  private readonly findProposal: Errand = async (client) => {
    const proposal = await client.ApiGetInviteMarryData();
    const { news, step } = proposal ? proposalView(proposal) : {};
    if (proposal && step && news !== this.toldStep)
      void this.notifyMarryInviteData({ ...proposal, messageType: MESSAGE_TYPE.MARRY_INVITE, message: '' });
    return proposal !== undefined;
  };

  private ask(record: ChatMessageData, question: Question): Promise<void> {
    const { kind, sender, text, onSure, stands = () => true } = question;
    const asker = `${kind} ${sender}`;
    // Only the latest question of a kind waits. A stranger who has had his turn takes that place from nobody.
    const isInsistent = this.paused.has(asker) || baseTips.isShowing(this.latest.get(asker));
    const message: Message = {
      text,
      unasked: isFriend(sender) ? asker : isInsistent ? `${kind} again` : kind,
      isHeld: () => this.paused.has(kind) || this.paused.has(asker),
      onSure: () => {
        this.latest.delete(asker);
        return onSure?.();
      },
      // A proposal is answered in the wedding hall.
      onCancel: kind === 'proposal' ? null : () => this.refuse(kind, sender),
      // The black list may arrive after the invitation, or grow while it waits.
      stands: () => this.isInGame() && this.latest.has(asker) && !isFromBlocked(record) && stands(),
    };
    this.latest.set(asker, message);
    return baseTips.show(message);
  }

  private refuse(kind: Question['kind'], sender: Question['sender']): void {
    this.latest.delete(`${kind} ${sender}`);
    this.pause(kind, PAUSE);
    if (!isFriend(sender)) this.pause(`${kind} ${sender}`, PAUSE_OF_STRANGER);
  }

  private pause(key: string, seconds: number): void {
    this.paused.add(key);
    this.overlay.after(seconds, () => {
      this.paused.delete(key);
      baseTips.goOn();
    });
  }
}
