import { BaseForm, follow } from '../../components/base';
import { type ScrollList, setUpList } from '../../components/list';
import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import { analysesGameConfig } from '../../config/analysesGameConfig';
import type { LovePassMapInfo } from '../../config/records/game';
import { battleServerData } from '../../data/battleServerData';
import { FormPath } from '../../define/client';
import { bringTo } from '../../dialog/leadTo';
import { request } from '../../dialog/request';
import { type Button, type Node, register } from '../../engine';
import { leaveTeam } from '../../net/ownTeam';
import { succeeded } from '../../net/success';
import { teamClient } from '../../net/TeamClient';
import { checkVitality } from '../chapter/stageStart';
import { isMarried } from './love';
import { MarryPassGrid } from './MarryPassGrid';

/** More dungeons than that lie below. Free places in the first row show a lock. */
const A_ROW = 3;

/** Returns false when the server refuses to let the player leave his present team. */
async function partFromTeam(): Promise<boolean> {
  const team = battleServerData.getTeamData();
  const reply = team && (await leaveTeam(team));
  return !reply?.isSucc || succeeded(reply);
}

/** The dungeons for couples. Choosing one makes a team for it and opens the team screen. */
export class MarryPassForm extends BaseForm {
  static override prefabPath = FormPath.MARRY_PASS_FORM;
  override onlyWhile = isMarried;

  closeBtn!: Button;
  passListNode!: Node;
  private dungeons!: ScrollList<LovePassMapInfo | null>;

  override async loadForm(): Promise<void> {
    this.closeWith(this.closeBtn);
    this.dungeons = await setUpList(this.passListNode, MarryPassGrid, {
      colCount: A_ROW,
      itemSpaceX: 18,
      itemSpaceY: 18,
      callBack: (_cell, dungeon) => this.onSelectPassGrid(dungeon),
    });
  }

  override initForm(): Promise<void> {
    return follow(this, this.draw);
  }

  /** Runs again on news: more love opens dungeons, and the cells show the player's vitality, which he can buy there. */
  private draw(): void {
    const dungeons = analysesGameConfig.getLovePassMapInfoList();
    const length = Math.max(A_ROW, dungeons.length);
    this.dungeons.replaceListData(Array.from({ length }, (_, i) => dungeons[i] ?? null));
  }

  /** Checks the vitality first, so that nobody leaves his team for a dungeon that he can't enter. */
  private async onSelectPassGrid({ lovePassMapId }: LovePassMapInfo): Promise<void> {
    const map = analysesChapterConfig.getMapInfoById(lovePassMapId);
    if (!map || !checkVitality(map) || !(await partFromTeam())) return;
    const reply = await request(this, () => teamClient.ApiJoinTeam(map.mapId), { lost: null });
    // When the reply was lost, or this screen has closed meanwhile, the team may exist all the same.
    if (!reply && battleServerData.getTeamData()?.mapId !== map.mapId) return;
    await bringTo(FormPath.TEAM_FORM, map.mapType, map.chapterId, map.index);
    this.close();
  }
}
register('MarryPassForm', MarryPassForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.MARRY_PASS_FORM]: MarryPassForm;
  }
}
