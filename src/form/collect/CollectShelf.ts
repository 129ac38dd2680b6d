import { fillSlots, newestRequest, setShown } from '../../components/base';
import { type ScrollList, setUpList } from '../../components/list';
import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import type { ModelInfo } from '../../config/records/card';
import type { PropFromInfo } from '../../config/records/scene';
import { type ItemRecord, propRecord } from '../../data/items';
import type { ComponentClass, Label, Node } from '../../engine';
import type { BattlePlayerData } from '../../protocols/records';
import type { BattleMiniScene } from '../../scene/battle/scenes/BattleMiniScene';
import { PropFromItem } from '../bag/PropFromItem';
import type { CardGrid } from '../base/CardGrid';
import { miniSceneIn, refreshModelData } from '../base/demonstration';
import { PropGrid } from '../base/PropGrid';
import { CollectPanel } from './CollectPanel';
import { isCollected } from './collectables';

type Line = readonly [caption: string, value: string];

/** What the book shows about one thing. Where a field is missing, the page doesn't change. */
export interface Preview {
  name?: string;
  desc?: string;
  /** Up to three lines about the type, the upgrades and the skill. */
  lines: readonly Line[];
  /** A small battle with the thing. The hall's data of `model` are loaded first; `player` is on the map. */
  battle?: { mapId: number; model?: ModelInfo; player?: BattlePlayerData };
  sources?: readonly PropFromInfo[];
}

/** A page with all things of one kind; those not collected yet are grey. A small battle shows the chosen thing. */
export abstract class CollectShelf extends CollectPanel {
  gridNode!: Node;
  modelNameLabel!: Label;
  modelDescLabel!: Label;
  baseTypeText!: Label;
  baseTypeLabel!: Label;
  upgradeTypeText!: Label;
  upgradeTypeLabel!: Label;
  skillTypeText!: Label;
  skillTypeLabel!: Label;
  miniBattleNode!: Node;
  fromNode!: Node;
  fromScrollViewNode!: Node;
  noSourceNode!: Node;

  grid!: ScrollList<ItemRecord | null>;
  battleMiniScene: BattleMiniScene | null = null;

  protected cellType: ComponentClass<CardGrid | PropGrid> = PropGrid;
  protected columns = 4;
  /** Whether things without a source of their own are to be had in stages and shops, as the page then says. */
  protected isFoundInStages = true;
  private ids: string[] = [];

  protected abstract listIDs(): string[];
  protected abstract previewOf(id: string): Preview | null;

  protected recordOf(id: string): ItemRecord {
    return propRecord(id, 0);
  }

  override async bindComponent(): Promise<void> {
    await super.bindComponent();
    this.grid = await setUpList(this.gridNode, this.cellType, {
      colCount: this.columns,
      itemSpaceX: this.cellType === PropGrid ? 18 : 6,
      itemSpaceY: 8,
      callBack: (cell) => this.updateModelInfo(cell.scrollItemIdx),
    });
  }

  protected fill(): void {
    this.ids = this.listIDs();
    this.grid.updateListData(this.ids.map((id) => this.recordOf(id)));
    void this.updateModelInfo(0);
  }

  override draw(dotted: readonly number[]): void {
    super.draw(dotted);
    this.grid.mark({ isGrey: (_record, i) => !isCollected(this.ids[i]!) });
    this.showCount(this.ids);
  }

  async updateModelInfo(index: number): Promise<void> {
    this.grid.selectOnly(index);
    const id = this.ids[index];
    const preview = id && this.previewOf(id);
    if (!preview) return;
    const { name, desc, lines, battle, sources } = preview;
    if (name !== undefined) this.modelNameLabel.text = name;
    if (desc !== undefined) this.modelDescLabel.text = desc;
    this.showLines(lines);
    await Promise.all([sources && this.showSources(sources), battle && this.demonstrate(battle)]);
  }

  private showLines(lines: readonly Line[]): void {
    const captions = [this.baseTypeText, this.upgradeTypeText, this.skillTypeText];
    [this.baseTypeLabel, this.upgradeTypeLabel, this.skillTypeLabel].forEach((label, i) => {
      [captions[i]!.text, label.text] = lines[i] ?? ['', ''];
    });
  }

  private showSources(sources: readonly PropFromInfo[]): Promise<unknown> {
    setShown(sources.length === 0, this.noSourceNode);
    setShown(sources.length > 0 || this.isFoundInStages, this.fromNode);
    return fillSlots(this.fromScrollViewNode, PropFromItem, sources, { prefab: 'ModelFromItem' });
  }

  /** Starts the small battle. If the player chooses something else while it loads, only the last choice counts. */
  private async demonstrate({ mapId, model, player }: NonNullable<Preview['battle']>): Promise<void> {
    const isNewest = newestRequest(this, 'demonstration');
    this.battleMiniScene?.endBattle();
    if (model) await refreshModelData(model);
    if (!isNewest() || !analysesChapterConfig.getMapInfoById(mapId)) return;
    this.battleMiniScene = miniSceneIn(this.miniBattleNode);
    await this.battleMiniScene.enterBattleScene(mapId, player);
  }
}
