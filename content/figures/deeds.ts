/** The motions that only one or two figures have. */
import { bite, breathe, burstPuff, type Motion, size, swell, swing, through } from './motions';

/** A motion in which one part can't be seen. */
export const without = (part: 'hat' | 'tool', { frames, pose }: Motion): Motion => ({
  frames,
  pose: (t) => ({ ...pose(t), [part]: { alpha: 0 } }),
});

// ---------------------------------------------------------------- food
export const slumber = (frames = 32): Motion => ({
  frames,
  pose: (t) => ({ figure: { turn: -7 }, body: { scaleX: 1.03 + 0.03 * swell(t), scaleY: 0.95 - 0.06 * swell(t) } }),
});

export const bubble = (frames = 16): Motion => ({
  frames,
  pose: (t) => ({ ...breathe().pose(t), hat: { turn: 5 * swing(t, 2), scaleY: 1 + 0.18 * swell(t, 2) } }),
});

/** Winds up and turns once round. */
export const whirl = (frames = 12): Motion => ({
  frames,
  pose: (t) => ({
    figure: { y: through([0.2, 0], [0.5, 10], [0.8, 0])(t) },
    body: { turn: through([0, 0], [0.25, -25], [0.85, 360])(t) },
  }),
});

/** Hovers over a sleeper's head and rings. */
export const ring = (frames = 24): Motion => ({
  frames,
  pose: (t) => {
    const side = Math.round(t * frames) % 2 ? 1 : -1;
    return {
      figure: {
        ...size(0.75),
        x: 14,
        y: through([0, 20], [0.15, 46])(t),
        turn: 9 * side,
        alpha: through([0.85, 1], [1, 0])(t),
      },
      back: { turn: -8 * side },
      shadow: { alpha: 0 },
    };
  },
});

/** Hops, and squeezes itself into the ground. */
export const plug = (frames = 30): Motion => ({
  frames,
  pose: (t) => ({
    figure: {
      y: through([0, 0], [0.22, 34], [0.4, 6])(t),
      scaleX: through([0.35, 0.95], [0.5, 1.25], [0.62, 1.1], [0.9, 1.3])(t),
      scaleY: through([0.35, 1.05], [0.5, 0.6], [0.62, 0.72], [0.9, 0.2])(t),
      alpha: through([0.88, 1], [1, 0])(t),
    },
    back: { turn: through([0.2, -20], [0.45, 50])(t) },
    shadow: { alpha: 0 },
    puff: burstPuff(t, 0.82, 1.2),
  }),
});

// ---------------------------------------------------------------- mice
/** Rattles along on wheels that keep to the ground. */
export const drive = (frames = 8): Motion => ({
  frames,
  pose: (t) => ({
    body: { y: 2 * swell(t, 2) },
    tool: { y: -2 * swell(t, 2) },
    face: { y: swell(t + 0.2, 2) },
    back: { turn: 8 * swing(t) },
  }),
});

/** A car bites as a whole. Its wheels are the bone "tool", and must not swing like one. */
export const ram = (frames = 12): Motion => ({ frames, pose: (t) => ({ ...bite().pose(t), tool: {} }) });

export const glide = (frames = 24): Motion => ({
  frames,
  pose: (t) => ({ figure: { y: 8 + 4 * swing(t), turn: 3 * swing(t + 0.25) }, arms: { turn: 2 * swing(t, 3) } }),
});

export const shovel = (frames = 36): Motion => ({
  frames,
  pose: (t) => ({
    figure: { turn: 14 * swell(t, 3) },
    tool: { turn: 30 * swing(t, 3) },
    puff: { x: 40, ...burstPuff((t * 3) % 1, 0.5, 0.9) },
  }),
});

/** Swells and trembles while the fuse burns. */
export const fizz = (frames = 36): Motion => ({
  frames,
  pose: (t) => ({
    figure: { x: 3 * t * (Math.round(t * frames) % 2 ? 1 : -1) },
    back: size(1 + 0.4 * t),
    tool: { turn: -60 * Math.min(1, 4 * t) },
  }),
});

/** Is thrown back out of a cloud. */
export const blownAway = (frames = 10): Motion => ({
  frames,
  pose: (t) => ({
    figure: { x: -120 * t, y: 110 * t, turn: -300 * t, alpha: 1 - t * t },
    shadow: { alpha: 0 },
    puff: { x: 30, y: -20, ...size(2.2 + 1.6 * t), alpha: through([0.4, 1], [1, 0])(t) },
  }),
});

/** The figure jumps out of sight. In the middle of the run the battle moves it, and it comes down at its new place. */
export const leap = (frames = 16): Motion => ({
  frames,
  pose: (t) => {
    const alpha = through([0.3, 1], [0.48, 0], [0.58, 0], [0.75, 1])(t);
    return {
      figure: { y: through([0.15, 0], [0.52, 130], [0.88, 0])(t), alpha },
      body: { scaleY: through([0, 1], [0.15, 0.85], [0.3, 1.08], [0.8, 1.05], [0.9, 0.86], [1, 1])(t) },
      shadow: { alpha },
    };
  },
});

/** Beats a drum so many times, higher at each beat, and whoever sits in a pot shakes it. */
export const drumming =
  (beats: number) =>
  (frames = 15 * beats): Motion => ({
    frames,
    pose: (t) => {
      const beat = (0.5 + 0.5 * t) * swell(t, beats);
      return {
        figure: { y: 10 * beat, turn: 3 * swing(t, beats) },
        body: { scaleY: 1 + 0.06 * beat },
        hat: { y: 12 * beat },
        arms: { y: 26 * beat },
        back: { turn: -12 * beat },
      };
    },
  });

/** The pot in which the figure sat flies away. */
export const tippedOver = (frames = 24): Motion => ({
  frames,
  pose: (t) => ({
    figure: { y: through([0, 0], [0.3, 46], [0.6, 0], [0.75, 8], [0.9, 0])(t) },
    tool: { x: 150 * t, y: 140 * swell(t / 1.6), turn: 320 * t, alpha: through([0.6, 1], [0.95, 0])(t) },
    hat: { y: through([0, 0], [0.3, 16], [0.6, 0])(t) },
    puff: { y: -10, ...burstPuff(t, 0.08, 2.2) },
  }),
});

// ---------------------------------------------------------------- things
export const peep = (frames: number): Motion => ({
  frames,
  pose: (t) => ({ face: { x: 4 * swing(t), alpha: through([0.1, 0], [0.2, 1], [0.7, 1], [0.8, 0])(t) } }),
});

export const boilOver = (frames: number): Motion => ({
  frames,
  pose: (t) => ({
    figure: { scaleY: through([0, 0.4], [0.25, 1.2], [0.5, 1])(t), alpha: through([0.6, 1], [1, 0])(t) },
    face: { y: 26 * t, ...size(0.7 + 0.6 * t) },
  }),
});
