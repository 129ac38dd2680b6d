import type { MenuLabelInfo } from '../../config/records/scene';
import { SELECT_STATUS } from '../../define/client';
import { type Label, type Node, Sprite } from '../../engine';
import { BinderForm } from '../base/BinderForm';
import { setPicture } from '../base/pictures';

/** The base of tabs and menu entries. Both have a selected ("down") and an unselected ("up") look. */
export class MenuGrid extends BinderForm {
  menuDownNode!: Node;
  menuUpNode!: Node;
  downLabel!: Label;
  upLabel!: Label;
  /** The nodes for pictures that replace the texts of `downLabel` and `upLabel`. */
  downLabelNode: Node | null = null;
  upLabelNode: Node | null = null;
  downIconNode: Node | null = null;
  upIconNode: Node | null = null;

  updateMenuGridStatus(status: SELECT_STATUS): void {
    const isSelected = status === SELECT_STATUS.SELECT;
    this.menuDownNode.active = isSelected;
    this.menuUpNode.active = !isSelected;
  }

  protected showText(text: string): void {
    for (const label of [this.downLabel, this.upLabel]) if (label) label.text = text;
  }

  protected async showLabelInfo(info: MenuLabelInfo): Promise<void> {
    this.showText(info.menuLabel);
    if (await showImage(this.downLabelNode, 'form/label/', info.downLabelImage)) this.downLabel.text = '';
    if (await showImage(this.upLabelNode, 'form/label/', info.upLabelImage)) this.upLabel.text = '';
    await showImage(this.downIconNode, 'form/icon/', info.downIconImage);
    await showImage(this.upIconNode, 'form/icon/', info.upIconImage);
  }
}

/**
 * Shows a picture. Without a name, removes the picture of the label that was shown before. False when no picture shows
 * now.
 */
async function showImage(node: Node | null, folder: string, name?: string): Promise<boolean> {
  const sprite = node?.getComponent(Sprite);
  const path = `image/${folder}`;
  if (!sprite || (!name && !sprite.frame?.path.startsWith(path))) return false;
  await setPicture(sprite, name ? path + name : '');
  return sprite.frame !== null;
}
