/*
 * Lists the star awards of one chapter across the map types. `loadForm` creates the list and has
 * to finish before `initForm`, which fills it for the given chapter and then leaves it to `follow`
 * to refresh the rows.
 */
import { BaseForm, follow } from '../../components/base';
import { type ScrollList, setUpList } from '../../components/list';
import { analysesAwardConfig } from '../../config/analysesAwardConfig';
import type { StarAwardInfo } from '../../config/records/award';
import { baseData } from '../../data/baseData';
import { type Button, type Node, register } from '../../engine';
import { StarPrizeRow } from './StarPrizeRow';

/** A model for your own list screens: the awards for a chapter's stars, each with a button that claims it. */
export class StarPrizeForm extends BaseForm {
  static override prefabPath = 'prefabs/gallery/patterns/StarPrizeForm';

  closeBtn!: Button;
  prizeListNode!: Node;
  prizeList!: ScrollList<StarAwardInfo>;

  override async loadForm(): Promise<void> {
    this.closeWith(this.closeBtn);
    this.prizeList = await setUpList(this.prizeListNode, StarPrizeRow, { itemSpaceY: 2 });
  }

  override initForm(chapterId: number): Promise<void> {
    // The rows read their star counts from `baseData`, so the counts are updated before the list
    // gets its data.
    baseData.updateChapterStarCount();
    const byMapType = Object.values(analysesAwardConfig.getStarAwardInfos());
    // A map type without this chapter adds no rows. If two map types have three awards each and a
    // third has none, the list gets six.
    this.prizeList.updateListData(byMapType.flatMap((byChapter) => byChapter[chapterId] ?? []));
    // The records stay the same while the form is open; only what the rows show about them is
    // refreshed.
    return follow(this, () => this.prizeList.refreshItemData());
  }
}
register('StarPrizeForm', StarPrizeForm);
