/*
 * Shows the star awards of one chapter and one kind of map, chosen in a two-level menu. initForm
 * builds the menu and makes the first selection; later taps take the same path through
 * updateSelectMenu. That method stores the selection and fills the list, and
 * notifyUpdateStarAwardData then brings the star count, the rows and the red dots up to date. The
 * chapter is kept in this form, but the kind of map is read back from the menu.
 */
import { BaseForm, follow, playTap } from '../../components/base';
import { type ScrollList, setUpList } from '../../components/list';
import { SlideMenu } from '../../components/menu';
import { analysesAwardConfig } from '../../config/analysesAwardConfig';
import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import { analysesConfig } from '../../config/analysesConfig';
import type { StarAwardInfo } from '../../config/records/award';
import { baseData } from '../../data/baseData';
import { guideData } from '../../data/guide';
import { MAP_TYPE } from '../../define';
import { FormPath } from '../../define/client';
import { type Button, type Label, type Node, register } from '../../engine';
import { chapterName, StarAwardListItem, starsOf, stateOf } from './StarAwardListItem';

/** The awards for the stars of each chapter, by kind of map. */
export class StarAwardForm extends BaseForm {
  static override prefabPath = FormPath.STAR_AWARD_FORM;

  closeBtn!: Button;
  slideMenuNode!: Node;
  starAwardDescLabel!: Label;
  starCountLabel!: Label;
  awardScrollViewNode!: Node;
  awardScrollList!: ScrollList<StarAwardInfo>;
  slideMenu!: SlideMenu;
  /**
   * Set by updateSelectMenu before anything is drawn; 0 only stands here until the first
   * selection.
   */
  private chapterId = 0;

  override async loadForm(): Promise<void> {
    this.closeWith(this.closeBtn);
    this.slideMenu = this.slideMenuNode.getComponent(SlideMenu)!;
    this.awardScrollList = await setUpList(this.awardScrollViewNode, StarAwardListItem, { itemSpaceY: 4 });
  }

  override async initForm(mapType: number = MAP_TYPE.BASE, chapterId = 1): Promise<void> {
    // One list for all kinds of map: every chapter has maps of each.
    const chapters = analysesChapterConfig.getChapterInfoByType(mapType);
    // The menu's indexes carry real values: menuIndex serves as the map type and subMenuIndex is
    // the chapter id. That is why the callback can hand both straight to updateSelectMenu.
    await this.slideMenu.init({
      rowSpaceY: 5,
      subSpaceY: 1,
      arrMenuLabelInfoList: (analysesConfig.getFormMenuLabelByType('star') ?? []).map((kind) => ({
        ...kind,
        arrSubMenuLabelList: chapters.map((chapter) => ({
          menuIndex: kind.menuIndex,
          subMenuIndex: chapter.chapterId,
          subMenuLabel: chapter.chapterName,
        })),
      })),
      // The tap sound belongs here and not in updateSelectMenu, which initForm also calls without
      // a tap.
      callBack: (kind, chapter) => {
        playTap();
        void this.updateSelectMenu(kind, chapter);
      },
    });
    // Building the menu takes time, and the screen may be gone by then.
    if (!this.isValid) return;
    baseData.updateChapterStarCount();
    await this.updateSelectMenu(mapType, chapterId);
    guideData.hide();
  }

  updateSelectMenu(mapType: number, chapterId: number): Promise<void> {
    this.chapterId = chapterId;
    // notifyUpdateStarAwardData reads the map type from the menu's selectIndex, so the menu has to
    // be updated before follow is called.
    this.slideMenu.updateMenuStatus(mapType, chapterId);
    this.starAwardDescLabel.text = `${chapterName(chapterId)}三星通关奖励`;
    // The list gets the new chapter's awards first, because the later refresh of the rows supplies
    // no awards of its own.
    this.awardScrollList.updateListData(analysesAwardConfig.getStarAwardInfoListById(mapType, chapterId));
    return follow(this, this.notifyUpdateStarAwardData);
  }

  updateSubMenuRedDot(mapType: number): void {
    // Looks through all chapters of this kind of map, not just the selected one. A chapter with
    // two awards ready to claim appears twice in the result.
    const waiting = analysesChapterConfig
      .getChapterInfoByType(mapType)
      .flatMap(({ chapterId }) => analysesAwardConfig.getStarAwardInfoListById(mapType, chapterId))
      .filter((award) => stateOf(award) === 'ready');
    const chapters = waiting.map(({ chapterId }) => chapterId);
    this.slideMenu.showRedDots(baseData.dottedPlaces(FormPath.STAR_AWARD_FORM), chapters);
  }

  notifyUpdateStarAwardData(): void {
    const mapType = this.slideMenu.selectIndex;
    this.starCountLabel.text = `本章已得${starsOf(mapType, this.chapterId)}颗星`;
    this.awardScrollList.refreshItemData();
    this.updateSubMenuRedDot(mapType);
  }
}
register('StarAwardForm', StarAwardForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.STAR_AWARD_FORM]: StarAwardForm;
  }
}
