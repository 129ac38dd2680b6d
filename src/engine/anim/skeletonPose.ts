import type { Matrix, Picture } from '../backend';
import { compose, identity, multiply } from '../core/matrix';
import type { SkeletonAnimation, SkeletonData, Track } from './skeletonData';

/** One visible part of a figure. */
interface PosePart {
  picture: Picture;
  /** From the picture's own box, centred and in design units, to the skeleton's node. */
  readonly matrix: Matrix;
  /** Red, green, blue and alpha as shares from 0 to 1. */
  readonly color: number[];
}

const CHANNELS = 4;

/** Where all parts of one figure stand at one moment. Its objects are used again for the next moment. */
export class SkeletonPose {
  /** The first `count` of these are visible, from back to front. */
  readonly parts: PosePart[] = [];
  count = 0;

  private readonly bones: Matrix[];
  private readonly attachments: (string | null)[];
  private readonly colors: number[][];
  private animation: SkeletonAnimation | null = null;
  private time = Number.NaN;

  constructor(private readonly data: SkeletonData) {
    this.bones = data.bones.map(() => identity());
    this.attachments = data.slots.map(() => null);
    this.colors = data.slots.map(() => [1, 1, 1, 1]);
  }

  compute(animation: SkeletonAnimation | null, time: number): void {
    if (animation === this.animation && time === this.time) return;
    this.animation = animation;
    this.time = time;
    this.placeBones(animation, time);
    this.dressSlots(animation, time);
    this.count = 0;
    const { slots } = this.data;
    for (let i = 0; i < slots.length; i++) {
      const attachment = this.attachments[i];
      const region = attachment ? slots[i]!.regions.get(attachment) : undefined;
      if (region) this.addPart(region.picture, this.bones[slots[i]!.bone]!, region.matrix, this.colors[i]!);
    }
  }

  private placeBones(animation: SkeletonAnimation | null, time: number): void {
    const { bones } = this.data;
    for (let i = 0; i < bones.length; i++) {
      const tracks = animation?.bones[i];
      const { x, y, rotation, scaleX, scaleY, parent } = bones[i]!;
      compose(
        this.bones[i]!,
        x + valueAt(tracks?.translate, time, 0, 0),
        y + valueAt(tracks?.translate, time, 1, 0),
        rotation + valueAt(tracks?.rotate, time, 0, 0),
        scaleX * valueAt(tracks?.scale, time, 0, 1),
        scaleY * valueAt(tracks?.scale, time, 1, 1),
      );
      // Parents stand before their children in the file.
      if (parent >= 0) multiply(this.bones[i]!, this.bones[parent]!, this.bones[i]!);
    }
  }

  private dressSlots(animation: SkeletonAnimation | null, time: number): void {
    const { slots } = this.data;
    for (let i = 0; i < slots.length; i++) {
      const { attachment, color } = slots[i]!;
      const tracks = animation?.slots[i];
      const changes = tracks?.attachment;
      const isChanged = changes && time >= changes.times[0]!;
      this.attachments[i] = isChanged ? changes.values[keyAt(changes, time)]! : attachment;
      for (let c = 0; c < CHANNELS; c++) this.colors[i]![c] = valueAt(tracks?.rgba, time, c, color[c]!);
    }
  }

  private addPart(picture: Picture, bone: Matrix, region: Matrix, color: readonly number[]): void {
    this.parts[this.count] ??= { picture, matrix: identity(), color: [1, 1, 1, 1] };
    const part = this.parts[this.count++]!;
    part.picture = picture;
    multiply(part.matrix, bone, region);
    for (let c = 0; c < CHANNELS; c++) part.color[c] = color[c]!;
  }
}

/** The index of the last key up to this time; 0 before the first key. */
function keyAt(track: Track<unknown>, time: number): number {
  let key = track.times.length - 1;
  while (key > 0 && track.times[key]! > time) key--;
  return key;
}

function valueAt(track: Track<readonly number[]> | undefined, time: number, channel: number, without: number): number {
  if (!track) return without;
  const key = keyAt(track, time);
  const from = track.values[key]![channel]!;
  const start = track.times[key]!;
  const next = track.times[key + 1];
  if (next === undefined || track.stepped[key] || time <= start) return from;
  return from + ((track.values[key + 1]![channel]! - from) * (time - start)) / (next - start);
}
