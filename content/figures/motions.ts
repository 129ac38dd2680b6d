/**
 * How figures move, as poses over one run from 0 to 1. `x` and `turn` point forward: the build mirrors them for
 * figures that look left. Lengths are in design units, turns in degrees, times in logic frames, 15 a second.
 */
import type { Part } from '../art/figures';

/** The bone "figure" moves everything but the shadow. "puff" is the cloud of flour that a beaten figure leaves. */
export type BoneName = 'figure' | 'puff' | Part;

export interface Bend {
  x?: number;
  y?: number;
  turn?: number;
  scaleX?: number;
  scaleY?: number;
  alpha?: number;
}
export type Pose = Partial<Record<BoneName, Bend>>;

export interface Motion {
  frames: number;
  pose(t: number): Pose;
}

const { sin, cos, abs, max, PI } = Math;

/** A value that eases from key to key. */
export const through =
  (...keys: readonly (readonly [at: number, value: number])[]) =>
  (t: number) => {
    const next = keys.findIndex(([at]) => at > t);
    if (next === 0) return keys[0]![1];
    if (next < 0) return keys.at(-1)![1];
    const [[from, a], [to, b]] = [keys[next - 1]!, keys[next]!];
    const share = (t - from) / (to - from);
    return a + (b - a) * share * share * (3 - 2 * share);
  };
/** Goes from 0 to 1 and back, `times` in each run. */
export const swell = (t: number, times = 1) => (1 - cos(2 * PI * t * times)) / 2;
export const swing = (t: number, times = 1) => sin(2 * PI * t * times);
export const size = (scale: number) => ({ scaleX: scale, scaleY: scale });

export const breathe = (frames = 16): Motion => ({
  frames,
  pose: (t) => ({
    body: { scaleX: 1 + 0.015 * swell(t), scaleY: 1 - 0.04 * swell(t) },
    face: { y: -1.2 * swell(t) },
    tool: { turn: 4 * swell(t) },
    back: { turn: -2 * swell(t) },
  }),
});

const step = (t: number, stride: number, lift: number) => ({
  x: stride * cos(2 * PI * t),
  y: lift * max(0, -swing(t)),
});

/** Waddles: two steps a run. */
export const walk = (stride = 5, frames = 16): Motion => ({
  frames,
  pose: (t) => ({
    figure: { turn: 2.5 * swing(t) },
    leg1: step(t, stride, stride),
    leg2: step(t + 0.5, stride, stride),
    body: { y: 0.5 * stride * abs(swing(t)) },
    face: { turn: -1.5 * swing(t) },
    hat: { y: 0.4 * stride * swell(t + 0.15, 2) },
    tool: { turn: 6 * swing(t + 0.1) },
    back: { turn: 3 * swing(t + 0.25) },
  }),
});

/** People walk with legs that turn in the hip. */
export const runAhead = (frames = 10): Motion => ({
  frames,
  pose: (t) => ({
    figure: { turn: 5, y: 7 * abs(swing(t)) },
    shadow: size(1 - 0.15 * abs(swing(t))),
    leg1: { turn: -34 * cos(2 * PI * t) },
    leg2: { turn: 34 * cos(2 * PI * t) },
    face: { y: -1.5 * swell(t, 2) },
    back: { turn: 3 * swing(t), y: -2 * swell(t, 2) },
    arms: { turn: 4 * swing(t) },
    tool: { turn: 8 * swing(t, 2) },
  }),
});

const lean = through([0, 0], [0.3, -8], [0.5, 12], [0.7, 5], [1, 0]);

/** Strikes in the middle of the run, when the battle lets the bullet go. */
export const strike = (frames = 12): Motion => ({
  frames,
  pose: (t) => ({
    figure: { turn: lean(t) },
    body: { scaleY: through([0, 1], [0.3, 0.94], [0.5, 1.05], [1, 1])(t) },
    tool: { turn: through([0, 0], [0.3, -20], [0.5, 26], [1, 0])(t) },
    face: { x: 0.15 * lean(t) },
  }),
});

/** The figure swings the thing behind its back over its head. */
export const toss = (frames = 12): Motion => ({
  frames,
  pose: (t) => ({
    figure: { turn: lean(t) },
    back: {
      turn: through([0, 0], [0.3, -22], [0.5, 70], [0.65, 64], [1, 0])(t),
      x: through([0.3, 0], [0.5, 8], [0.65, 8], [1, 0])(t),
      y: through([0.3, 0], [0.5, 28], [0.65, 26], [1, 0])(t),
    },
    face: { x: 0.15 * lean(t) },
  }),
});

/** The figure fans itself, crouches and pops up. */
export const kindle = (frames = 12): Motion => ({
  frames,
  pose: (t) => {
    const height = through([0, 1], [0.3, 0.86], [0.5, 1.12], [0.75, 0.97], [1, 1])(t);
    return {
      body: { scaleX: 2 - height, scaleY: height },
      figure: { y: through([0.35, 0], [0.55, 9], [0.75, 0])(t) },
      tool: { turn: 24 * swing(t, 3) },
    };
  },
});

export const burstPuff = (t: number, at: number, reach: number): Bend => ({
  ...size(through([at, 0.5], [1, reach])(t)),
  alpha: through([at - 0.08, 0], [at, 1], [at + 0.15, 1], [1, 0])(t),
});

/** The figure swells and trembles, and bursts at frame `at`. */
export const burst = (frames = 18, at = 12): Motion => ({
  frames,
  pose: (t) => {
    const end = at / frames;
    const alpha = through([end, 1], [end + 0.08, 0])(t);
    const shake = t < end ? 2 * t * (Math.round(t * frames) % 2 ? 1 : -1) : 0;
    return {
      figure: { ...size(through([0, 1], [0.2, 0.92], [end, 1.35])(t)), x: shake, alpha },
      shadow: { alpha },
      puff: burstPuff(t, end, 3.2),
    };
  },
});

/** Runs into the enemy and crumbles. */
export const charge = (frames = 12): Motion => ({
  frames,
  pose: (t) => {
    const x = through([0, 0], [0.25, -10], [0.5, 60])(t);
    const alpha = through([0.55, 1], [0.8, 0])(t);
    return {
      figure: { x, turn: through([0, 0], [0.25, -10], [0.5, 28])(t), alpha },
      back: { turn: through([0, 0], [0.45, 50])(t) },
      shadow: { x, alpha },
      puff: { x: 60, ...burstPuff(t, 0.6, 1.5) },
    };
  },
});

export const bite = (frames = 12): Motion => ({
  frames,
  pose: (t) => ({
    figure: {
      x: through([0, 0], [0.45, -5], [0.8, 8], [1, 0])(t),
      turn: through([0, 0], [0.45, -7], [0.8, 11], [1, 0])(t),
    },
    face: { y: through([0.45, 0], [0.6, 2], [0.8, -2], [1, 0])(t) },
    hat: { y: through([0.6, 0], [0.85, 4], [1, 0])(t) },
    tool: { turn: through([0, 0], [0.45, -22], [0.8, 28], [1, 0])(t) },
    back: { turn: 5 * swing(t) },
  }),
});

/** Beaten food tips over and becomes a puff of flour. */
export const crumble = (frames = 15): Motion => ({
  frames,
  pose: (t) => {
    const alpha = through([0.4, 1], [0.62, 0])(t);
    return {
      figure: { turn: through([0, 0], [0.12, 6], [0.5, -84])(t), x: through([0, 0], [0.5, 8])(t), alpha },
      shadow: { alpha },
      puff: { y: through([0.4, 0], [1, 14])(t), ...burstPuff(t, 0.45, 1.6) },
    };
  },
});

/** Beaten mice jump, turn round and run for their holes. */
export const flee = (frames = 15): Motion => ({
  frames,
  pose: (t) => {
    const x = through([0.3, 0], [1, -95])(t);
    const alpha = through([0.65, 1], [1, 0])(t);
    return {
      figure: {
        x,
        y: through([0, 0], [0.14, 16], [0.3, 0])(t) + (t > 0.3 ? 4 * abs(swing(t, 3)) : 0),
        turn: through([0, 0], [0.14, -14], [0.34, -8])(t),
        scaleX: through([0.2, 1], [0.34, -1])(t),
        alpha,
      },
      shadow: { x, alpha },
      leg1: step(t * 5, 7, 7),
      leg2: step(t * 5 + 0.5, 7, 7),
      hat: { y: through([0, 0], [0.16, 10], [0.32, 0])(t) },
      back: { turn: 14 * swing(t, 4) },
      puff: { ...burstPuff(t, 0.34, 1), alpha: 0.8 * burstPuff(t, 0.34, 1).alpha! },
    };
  },
});

// ---------------------------------------------------------------- people and things
/** A shot from a weapon. The hand keeps still, since the figure that holds the weapon moves by itself. */
export const recoil = (frames = 12): Motion => ({
  frames,
  pose: (t) => ({ tool: { turn: through([0, 0], [0.3, 4], [0.42, -14], [1, 0])(t) } }),
});

/** Breathes, and now and then waves with what it holds. */
export const greet = (frames = 60): Motion => ({
  frames,
  pose: (t) => {
    const wave = t > 0.6 ? swell((t - 0.6) / 0.4) : 0;
    return {
      body: { scaleX: 1 + 0.01 * swell(t, 3), scaleY: 1 - 0.025 * swell(t, 3) },
      face: { y: -1.5 * swell(t, 3), turn: 2 * wave },
      hat: { y: 5 * wave },
      back: { turn: swing(t, 3) },
      tool: { turn: 16 * wave * swing(t, 6) },
    };
  },
});

export const still = (frames: number): Motion => ({ frames, pose: () => ({ body: {} }) });

export const dig = (frames: number): Motion => ({
  frames,
  pose: (t) => ({
    tool: {
      y: through([0, 0], [0.3, 16], [0.55, -4], [1, 0])(t),
      turn: through([0, 0], [0.3, -24], [0.55, 14], [0.8, -30], [1, 0])(t),
    },
  }),
});

/** Two rings, one after the other. */
export const ripple = (frames: number): Motion => {
  const ring = (t: number) => ({ ...size(0.4 + 0.8 * t), alpha: Math.min(1, 3 * (1 - t)) * Math.min(1, 6 * t) });
  return { frames, pose: (t) => ({ body: ring(t), face: ring((t + 0.5) % 1) }) };
};

const catLegs = (t: number, times: number) => ({
  leg1: { turn: 26 * swing(t, times) },
  leg2: { turn: -26 * swing(t, times) },
});

/** Stretches, and leaps over the row. */
export const pounce = (frames: number): Motion => ({
  frames,
  pose: (t) => ({
    figure: {
      y: through([0.35, 0], [0.55, 42], [0.8, 0])(t),
      turn: through([0.2, 0], [0.4, -18], [0.7, 14], [0.85, 0])(t),
    },
    shadow: size(through([0.35, 1], [0.55, 0.7], [0.8, 1])(t)),
    body: { scaleY: through([0, 1], [0.3, 0.82], [0.42, 1.08], [0.8, 0.9], [1, 1])(t) },
    back: { turn: 14 * swing(t, 2) },
  }),
});

export const gallop = (frames = 12): Motion => ({
  frames,
  pose: (t) => ({
    figure: { y: 9 * abs(swing(t)), turn: 6 * swing(t, 2) },
    shadow: size(1 - 0.12 * abs(swing(t))),
    ...catLegs(t, 2),
    back: { turn: 12 * swing(t, 2) },
    face: { y: -2 * swell(t, 2) },
  }),
});

/** The sign of a sleeper: the moon rocks, and two bubbles rise and burst. */
export const doze = (frames = 32): Motion => {
  const bubble = (t: number) => ({
    ...size(0.4 + 0.8 * t),
    x: -4 * swing(t),
    y: 14 * t,
    alpha: t > 0.92 ? 0 : Math.min(1, 5 * t),
  });
  return { frames, pose: (t) => ({ body: { turn: 8 * swing(t) }, face: bubble(t), tool: bubble((t + 0.5) % 1) }) };
};

/** Ice snaps shut, and trembles before it breaks. */
export const freeze = (frames: number): Motion => ({
  frames,
  pose: (t) => ({
    figure: {
      ...size(through([0, 0.6], [0.05, 1.1], [0.1, 1])(t)),
      x: t > 0.8 ? 1.6 * (Math.round(t * frames) % 2 ? 1 : -1) : 0,
    },
  }),
});

/** A figure sinks, with one last ring on the water. */
export const sink = (frames = 15): Motion => ({
  frames,
  pose: (t) => ({
    figure: {
      y: through([0, 0], [0.2, 8], [1, -10])(t),
      scaleY: through([0.2, 1], [1, 0.15])(t),
      alpha: through([0.6, 1], [0.95, 0])(t),
    },
    shadow: { alpha: 0 },
    puff: { ...size(0.5 + 0.8 * t), alpha: through([0, 0], [0.25, 1], [0.7, 1], [1, 0])(t) },
  }),
});

const bubbling = (t: number) => ({ ...size(0.3 + 0.9 * t), alpha: t > 0.85 ? 0 : 1 });
export const simmer = (frames: number): Motion => ({
  frames,
  pose: (t) => ({ face: bubbling(t), tool: bubbling((t + 0.55) % 1) }),
});

export const twinkle = (frames: number): Motion => {
  const spark = (t: number) => ({ ...size(0.3 + 0.8 * swell(t)), turn: 60 * t, alpha: swell(t) });
  return { frames, pose: (t) => ({ body: spark(t), face: spark((t + 0.33) % 1), tool: spark((t + 0.66) % 1) }) };
};

export const hop = (frames = 20): Motion => ({
  frames,
  pose: (t) => ({
    figure: { y: through([0.2, 0], [0.45, 12], [0.7, 0])(t) },
    body: { scaleY: through([0, 1], [0.2, 0.86], [0.4, 1.06], [0.7, 0.9], [0.85, 1])(t) },
  }),
});

export const spread = (frames: number): Motion => ({
  frames,
  pose: (t) => ({ figure: { scaleX: 0.5 + 0.8 * t, scaleY: 0.8 + 0.5 * t, alpha: through([0.5, 1], [1, 0])(t) } }),
});

/** A house with its door shut. */
export const shut = (frames = 30): Motion => ({
  frames,
  pose: (t) => ({ body: { scaleY: 1 - 0.008 * swell(t) }, face: { alpha: 0 } }),
});
export const openUp = (frames = 10): Motion => ({
  frames,
  pose: (t) => ({
    body: {
      scaleX: through([0, 1], [0.3, 1.03], [0.6, 0.99], [1, 1])(t),
      scaleY: through([0, 1], [0.3, 0.96], [0.6, 1.03], [1, 1])(t),
    },
    face: { alpha: through([0.2, 0], [0.6, 1])(t) },
  }),
});
