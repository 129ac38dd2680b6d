import { setPicture } from '../../../components/base';
import { MODEL_ENTITY_LAYER } from '../../../define';
import { Graphics, Label, type Node, ProgressBar, Sprite } from '../../../engine';
import type { Vector } from '../../../protocols/records';
import { addNode } from './nodes';

// What a view sometimes adds to its figure.

const BAR = { picture: 'image/form/battle/time_progress/spriteFrame', width: 50, height: 4 };

/** A bar at a card's feet that shows how much time it has left in a match. */
export function addRemovalBar(holder: Node): ProgressBar {
  const track = addStrip(holder, 'RemoveTimeProgress');
  track.color = '#000000';
  const fill = addStrip(track.node, 'BarSprite');
  fill.node.x = -BAR.width / 2;
  const bar = track.node.addComponent(ProgressBar);
  bar.bar = fill;
  return bar;
}

function addStrip(parent: Node, name: string): Sprite {
  const sprite = addNode(parent, name).addComponent(Sprite);
  sprite.customSize = true;
  sprite.node.setSize(BAR.width, BAR.height);
  void setPicture(sprite, BAR.picture);
  return sprite;
}

/** A text above the figure that tells the makers of the content what is wrong with it. */
export function addErrorLabel(holder: Node): Label {
  const label = addNode(holder, 'errorLabel').addComponent(Label);
  label.color = '#0000ff';
  label.fontSize = 18;
  label.node.y = 80;
  return label;
}

export interface Cube {
  bottom: Vector;
  top: Vector;
}

export type CubeCorners = Record<`${'top' | 'bottom'}${'X' | 'Y' | 'Z'}`, number>;

export function addOutline(holder: Node): Graphics {
  const drawing = addNode(holder, 'Graphics', MODEL_ENTITY_LAYER.CUBE).addComponent(Graphics);
  drawing.lineWidth = 2;
  return drawing;
}

/** The first outline of a view is green, all others are red. */
export const outlineColor = (index: number): string => (index === 0 ? '#50fa00' : '#f80028');

/** Draws the outline of the cube's ground, and the same outline again at the height of its top. */
export function strokeCube(drawing: Graphics, { bottom, top }: Cube, origin: { x: number; y: number }): CubeCorners {
  const [bottomX, bottomY, topX, topY] = [bottom.x - origin.x, bottom.y - origin.y, top.x - origin.x, top.y - origin.y];
  for (const lift of [0, top.z]) drawing.rect(bottomX, bottomY + lift, topX - bottomX, topY - bottomY);
  drawing.stroke();
  return { topX, topY, topZ: top.z, bottomX, bottomY, bottomZ: bottom.z };
}
