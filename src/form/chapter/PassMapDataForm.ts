/*
 * Shows which stages of one chapter and map type a given player has won, with his stars.
 * `initForm` sets the title and cover from the configuration, then waits for the records, and only
 * then fills the star total and the list. `recordsOf` hides where the records come from: local
 * data for the current player, a request for others.
 */
import { BaseForm, setPicture } from '../../components/base';
import { type ScrollList, setUpList } from '../../components/list';
import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import { plainName } from '../../core/words';
import { battleServerData } from '../../data/battleServerData';
import { roleServerData } from '../../data/roleServerData';
import { ALL_STARS } from '../../define/battle';
import { FormPath } from '../../define/client';
import { fetchFor, told } from '../../dialog/fetchFor';
import { type Button, type Label, type Node, register, type Sprite } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import type { MapData } from '../../protocols/records';
import { chapterPicture } from './look';
import { PassMapDataListItem } from './PassMapDataListItem';

const OF_CHAPTER = 1;

interface Ranked {
  uin: number;
  name: string;
  chapterId?: number;
}

/** The stages of a chapter that a ranked player has won. */
export class PassMapDataForm extends BaseForm {
  static override prefabPath = FormPath.PASS_MAP_DATA_FORM;

  closeBtn!: Button;
  formTitleLabel!: Label;
  coverSprite!: Sprite;
  starsLabel!: Label;
  mapDataListNode!: Node;
  mapDataScrollList!: ScrollList<MapData>;

  override async loadForm(): Promise<void> {
    this.closeWith(this.closeBtn);
    this.mapDataScrollList = await setUpList(this.mapDataListNode, PassMapDataListItem, { itemSpaceY: 2 });
  }

  override async initForm(kind: number, mapType: number, { uin, name, chapterId = 0 }: Ranked): Promise<void> {
    // For another kind, nothing is filled in: title, cover and list stay as they are.
    if (kind !== OF_CHAPTER) return;
    const chapter = analysesChapterConfig.getChapterInfoById(chapterId);
    this.formTitleLabel.text = `${plainName(name)} ${chapter?.chapterName ?? ''}`;
    if (chapter) void setPicture(this.coverSprite, chapterPicture(`cover_${chapterId}`));
    const records = await fetchFor(this, () => recordsOf(uin));
    // Without records the title and cover remain, but the star total and the list aren't touched.
    if (!records) return;
    const maps = chapter?.distMapTypes[mapType] ?? [];
    // Goes through the chapter's stages rather than the records, which keeps the chapter's order.
    // A stage without a record adds nothing, and one with zero stars is filtered out.
    const passed = maps.flatMap(({ mapId }) => records[mapId] ?? []).filter(({ mapStar }) => mapStar > 0);
    // Stages with 3, 2 and 3 stars give 8 before the slash. The number after it counts all stages
    // of the map type, won or not; for an unknown chapter the text is "0/0".
    this.starsLabel.text = `${passed.reduce((sum, { mapStar }) => sum + mapStar, 0)}/${maps.length * ALL_STARS}`;
    this.mapDataScrollList.updateListData(passed);
  }
}

async function recordsOf(uin: number): Promise<Record<number, MapData> | undefined> {
  // The player's own records are already held locally, so no request is made.
  if (uin === roleServerData.getCurrentUin()) return battleServerData.getMapDatas();
  const reply = await told(logicClient.ApiGetMapDataByUin(uin));
  // Undefined is passed on, so that `initForm` stops. A null reply, or one without records,
  // becomes an empty object instead and leads to an empty list.
  return reply === undefined ? undefined : (reply?.distMapDatas ?? {});
}
register('PassMapDataForm', PassMapDataForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.PASS_MAP_DATA_FORM]: PassMapDataForm;
  }
}
