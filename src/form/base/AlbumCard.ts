import { register } from '../../engine';
import { CardGrid } from './CardGrid';

/**
 * A card in an album, which lists all cards of the game. Cards that the player doesn't own (`setGridGrayscale(true)`)
 * are drawn as a sketch with a lock. The chosen card always shows its colours.
 */
export class AlbumCard extends CardGrid {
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
