import { onPicture } from '../../../components/kit';
import type { LabelOptions } from '../../../engine';

export const hudPicture = (name: string) => `image/form/battle/${name}`;

/** Still 14 px high on a phone. Longer names end in "…" rather than shrink. */
export const PLAYER_NAME: LabelOptions = { ...onPicture(27), smallestFont: 27 };
