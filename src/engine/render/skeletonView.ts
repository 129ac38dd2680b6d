/*
 * Turns the current pose of a skeleton into tinted quads, multiplying each part's matrix, colour
 * and opacity with those of the whole figure.
 */
import type { Skeleton } from '../anim/skeleton';
import type { Matrix } from '../backend';
import { identity, multiply } from '../core/matrix';
import type { DrawItem } from '../drawList';
import { LOOK } from './looks';
import type { ScreenPicture } from './pictures';
import { Quad } from './quad';
import { type Surface, tintOf, View } from './view';

const scratch: Matrix = identity();

/** One flat quad for each visible part of the figure. */
export class SkeletonView extends View<Skeleton> {
  declare readonly parts: Quad[];

  sync(item: DrawItem, surface: Surface): void {
    const { pose, sketched } = this.component;
    this.count = pose?.count ?? 0;
    const whole = tintOf(this.component.color);
    const look = sketched ? LOOK.SKETCH : LOOK.PLAIN;
    for (let i = 0; i < this.count; i++) {
      const { picture, matrix, color } = pose!.parts[i]!;
      const { width, height } = picture;
      // Quads are made on first use and kept when a later pose has fewer parts; `count` tells how
      // many of them belong to this frame.
      this.parts[i] ??= new Quad();
      const part = this.parts[i]!;
      part.show((picture.handle as ScreenPicture).show(), look);
      part.dye(dyed(whole.rgb, color), item.opacity * whole.alpha * color[3]!);
      part.place(multiply(scratch, item.matrix, matrix), -width / 2, height / 2, width, height, surface.height);
    }
  }
}

/** 0xrrggbb times three shares from 0 to 1. */
function dyed(rgb: number, share: readonly number[]): number {
  // Shares above 1 would spill into the neighbouring channel. For example, 0xff8000 with shares
  // 0.5, 0.5 and 1 gives 128, 64 and 0, so 0x804000.
  const red = ((rgb >> 16) & 255) * share[0]!;
  const green = ((rgb >> 8) & 255) * share[1]!;
  const blue = (rgb & 255) * share[2]!;
  return (Math.round(red) << 16) | (Math.round(green) << 8) | Math.round(blue);
}
