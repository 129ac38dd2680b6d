/** The noises that models make in a battle, each with the name of its sound under "sound/effect/". */
export const NOISES = {
  sling: '2001',
  lob: '2002',
  whiff: '2003',
  kindle: '2004',
  hit: '2101',
  splat: '2102',
  clink: '2103',
  sizzle: '2104',
  blast: '3001',
  boing: '3002',
  drum: '3003',
  dig: '3004',
  crash: '3005',
  alarm: '3006',
  frost: '3007',
  command: '3008',
  squeak: '4001',
  peep: '4002',
  crumble: '4003',
  bossFalls: '4004',
} as const;

export type Noise = keyof typeof NOISES;
