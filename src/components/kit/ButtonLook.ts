import { Button, Component, Label, register, Sprite } from '../../engine';
import { setPicture } from '../base/pictures';
import { type ButtonKind, type ButtonSize, buttonPicture, CAPTION_COLORS } from './look';

/** Makes a button look disabled while it takes no taps, or while `grey` is set. */
export class ButtonLook extends Component {
  /** Null for a button with pictures of its own, which then turn grey. */
  kind: ButtonKind | null = null;
  size: ButtonSize = 'm';
  grey = false;

  /** The kind that was drawn last; at first the kind in the prefab. */
  private shown: ButtonKind | null = null;

  override onLoad(): void {
    this.shown ??= this.kind;
    this.node.on('interactable-changed', () => this.draw());
    this.draw();
  }

  draw(): void {
    const isGrey = this.grey || !this.node.getComponent(Button)?.interactable;
    if (this.kind) this.drawFace(isGrey ? 'disabled' : this.kind);
    else for (const sprite of this.node.findComponents(Sprite)) sprite.grey = isGrey;
  }

  private drawFace(kind: ButtonKind): void {
    if (kind === this.shown) return;
    this.shown = kind;
    void setPicture(this.node.getComponent(Sprite), buttonPicture(kind, this.size));
    const caption = this.node.findComponent(Label);
    if (caption) caption.color = CAPTION_COLORS[kind];
  }
}
register('ButtonLook', ButtonLook);

function restyle(button: Button | null, change: Partial<Pick<ButtonLook, 'grey' | 'kind'>>): void {
  if (!button) return;
  const look = button.node.getComponent(ButtonLook) ?? button.node.addComponent(ButtonLook);
  Object.assign(look, change).draw();
}

/** A grey button still hears taps, and can tell the player what he lacks. */
export const setGrey = (button: Button | null, grey: boolean): void => restyle(button, { grey });

/** Changes the colour of a button of the kit, when it now does something else. */
export const setButtonKind = (button: Button | null, kind: ButtonKind): void => restyle(button, { kind });
