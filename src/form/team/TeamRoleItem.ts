/*
 * Shows one place of the player's team. TeamForm passes a member or null to `updateItem`, which
 * repaints the place from the data stores, while `update` changes the figure's pose from time to
 * time. The buttons for leaving, removing and befriending only send requests and leave the place
 * as it is.
 */
import { BinderForm, onTap, setShown } from '../../components/base';
import { plainName } from '../../core/words';
import { battleServerData } from '../../data/battleServerData';
import { guildOf } from '../../data/guildOf';
import { roleServerData } from '../../data/roleServerData';
import { BATTLE_RESULT_TYPE, FRIEND_TYPE, MATCH_TYPE, PLAYER_ANI_TYPE, ROLE_GANDER_TYPE } from '../../define';
import { baseTips } from '../../dialog/messageBox';
import { errorLabel, request } from '../../dialog/request';
import { type Button, type Label, type Node, register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import { teamClient } from '../../net/TeamClient';
import type { TeamStatusData } from '../../protocols/records';
import { RoleView } from '../base/RoleView';
import { isMe, leads } from './lobbyRules';

/**
 * The first pose change comes after 60 frames, later ones every 600: at 60 frames a second, after
 * 1 second and then every 10.
 */
const FIRST_POSE_FRAMES = 60;
const POSE_FRAMES = 600;

/** One of the two places in the player's team. */
export class TeamRoleItem extends BinderForm {
  emptyNode!: Node;
  memberNode!: Node;
  figureNode!: Node;
  nameLabel!: Label;
  guildLabel!: Label;
  captainNode!: Node;
  friendNode!: Node;
  addFriendBtn!: Button;
  leaveBtn!: Button;
  leaveLabel!: Label;

  /**
   * Created for the first member shown here and kept for those who follow.
   */
  private roleView: RoleView | null = null;
  private framesToPose = FIRST_POSE_FRAMES;

  updateItem(member: TeamStatusData | null): void {
    setShown(!member, this.emptyNode);
    setShown(member !== null, this.memberNode);
    if (!member) return;

    const team = battleServerData.getTeamData();
    // Everyone may leave, and the captain may also send the other away.
    setShown(isMe(member) || leads(team), this.leaveBtn);
    setShown(member.uin === team?.captainUin, this.captainNode);
    setShown(!isMe(member) && roleServerData.isFriend(member.uin), this.friendNode);
    // This asks for any friend data, the line above for `isFriend`. Someone with data whom
    // `isFriend` doesn't accept gets neither the mark nor the button.
    setShown(!isMe(member) && !roleServerData.getFriendDataByUin(member.uin), this.addFriendBtn);
    // Bound again on each update, because the place may have passed to another member.
    onTap(this.leaveBtn, () => this.onClickLeaveTeam(member), { sound: null });
    onTap(this.addFriendBtn, () => this.onClickAddFriend(member), { sound: null });

    const inTown = roleServerData.getRoomRoleDataByUin(member.uin);
    this.leaveLabel.text = isMe(member) ? '离队' : '请离';
    this.nameLabel.text = `lv.${member.level} ${plainName(member.name)}`;
    // Undefined for a member who isn't in this town, which leaves the guild line empty and hidden.
    const guildName = inTown && plainName(guildOf(inTown).guildName);
    this.guildLabel.text = guildName ? `公会名:${guildName}` : '';
    setShown(this.guildLabel.text !== '', this.guildLabel);
    // For a player on another line (a parallel copy) of the town, only his equipment is known.
    this.roleView ??= RoleView.create(this.figureNode);
    void this.roleView.initRoleEquipData(
      member.uin,
      inTown?.sirdarId ?? ROLE_GANDER_TYPE.BOY,
      (inTown ?? member).equipIds,
    );
  }

  override update(): void {
    // Counts down before it compares: from 60, the first 59 calls return and the 60th sets a pose.
    // The count also runs in a place without a figure.
    if (--this.framesToPose > 0) return;
    this.framesToPose = POSE_FRAMES;
    this.roleView?.setAnimation(Math.random() < 0.5 ? PLAYER_ANI_TYPE.RUN : PLAYER_ANI_TYPE.IDLE);
  }

  private onClickLeaveTeam(member: TeamStatusData): unknown {
    const team = battleServerData.getTeamData();
    if (!team) return;
    if (isMe(member)) return teamClient.ApiLeaveTeam(member.uin, team.teamId, MATCH_TYPE.NONE, BATTLE_RESULT_TYPE.NONE);
    // The captaincy is checked again at the tap, since it may have changed after the button was
    // drawn.
    return leads(team) && teamClient.ApiKickTeam(member.uin, team.teamId);
  }

  private onClickAddFriend({ uin, logicGroupId }: TeamStatusData): Promise<unknown> {
    return request(this.addFriendBtn, () => logicClient.ApiAddFriendData(uin, FRIEND_TYPE.WHITE, logicGroupId), {
      as: 'toast',
      refusal: errorLabel,
      granted: () => baseTips.openView('添加成功'),
    });
  }
}
register('TeamRoleItem', TeamRoleItem);
