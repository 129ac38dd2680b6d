import { register } from '../../engine';
import { CardGrid } from './CardGrid';

/**
 * A card in a list of all that there are. What the player does not have yet, which lists mark as grey, is a sketch with
 * a lock; the chosen one shows its colours in any case.
 */
export class AlbumCard extends CardGrid {
  static override readonly prefabPath = 'prefabs/form/base/AlbumCard';

  private isMissing = false;
  private isChosen = false;

  override setGridGrayscale(isMissing = false): void {
    this.isMissing = isMissing;
    this.showState();
  }

  override getGirdGrayscale(): boolean {
    return this.isMissing;
  }

  protected override showChosen(isChosen: boolean): void {
    super.showChosen(isChosen);
    this.isChosen = isChosen;
    this.showState();
  }

  private showState(): void {
    this.parts.show('missingNode', this.isMissing);
    for (const part of ['groundNode', 'itemIconNode'] as const) {
      this.parts.setSketched(part, this.isMissing && !this.isChosen);
    }
  }
}
register('AlbumCard', AlbumCard);
