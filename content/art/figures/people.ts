// biome-ignore-all format: a drawing reads best with one shape a line
import { box, C, dot, each, edge, FLAT, flame, heart, light, line, oval, shape, star } from '../shapes';
import { type FigureOptions, figure, shadow, stick } from './pieces';

// One body for players and townspeople; an outfit replaces coat, chest and hat, never the face.
const SKIN = '#FCD9B4';
/**
 * Both signs sit at x = 3, the middle of the bib, which runs from -12 to 18 at the top and from
 * -17 to 23 at the hem. The sign comes after the cloth because SVG paints later shapes over
 * earlier ones.
 */
const apron = (sign: string) => shape('M-12,-58 h30 l5,32 q-20,7 -40,0z', C.enamel) + sign;
const APRON = apron(flame(3, -39, 0.62));
/**
 * Goes behind the head and shows as a narrow border: it spans -42 to 54, the skin -38 to 50.
 */
const shortHair = (hair: string) => shape('M-42,-128 Q-46,-98 -32,-92 H42 Q56,-98 54,-128Z', hair);
/**
 * Ends flat at y = -146 while the skin goes up to -170, so an outfit with this fringe needs a hat
 * to cover the crown.
 */
const fringe = (hair: string) => shape('M-40,-112 Q-46,-140 -34,-146 H48 Q58,-136 52,-112 Q46,-122 44,-134 L30,-140 L22,-132 L10,-141 L-2,-132 L-12,-141 L-28,-132 Q-34,-124 -40,-112Z', hair);
const longHair = (hair: string) => shape('M-42,-140 Q-52,-80 -30,-70 H40 Q62,-80 54,-140Z', hair);
/**
 * Covers the crown as well, up to about y = -176, so it can be worn without a hat.
 */
const curtain = (hair: string) => shape('M-40,-118 C-46,-160 -16,-178 8,-176 C36,-176 58,-156 52,-116 Q44,-128 42,-142 Q28,-138 22,-150 Q10,-136 -14,-140 Q-30,-136 -40,-118Z', hair);

interface Outfit {
  coat: string;
  hair?: string;
  /**
   * Finished SVG, painted over the coat. Leave it out to get the flame apron; an empty string
   * would give a bare coat, since `??` replaces only null and undefined.
   */
  chest?: string;
  back(hair: string): string;
  front(hair: string): string;
}
/**
 * Returns the table as it is. The call checks each entry against `Outfit` and still keeps the
 * literal keys, from which `OutfitName` is made.
 */
const outfits = <K extends string>(table: Record<K, Outfit>) => table;
const OUTFITS = outfits({
  boy: {
    coat: C.rim,
    back: shortHair,
    front: (hair) => fringe(hair) + shape('M-40,-146 C-38,-176 -16,-188 8,-188 C34,-188 54,-176 56,-146Z', C.enamel) // an enamel basin for a helmet
      + shape('M-50,-146 Q8,-160 66,-146 q4,9 -5,11 Q8,-148 -45,-135 q-9,-2 -5,-11z', C.rim) + flame(8, -168, 0.7),
  },
  girl: {
    coat: '#C9586B',
    back: (hair) => dot(-28, -168, 17, hair) + dot(42, -168, 17, hair) + longHair(hair),
    front: (hair) => curtain(hair) + line('M-22,-160 q12,-8 26,-8', 4, light(hair))
      + shape('M-36,-152 q4,-12 18,-15 l3,8 q-10,3 -13,11z M50,-152 q-4,-12 -18,-15 l-3,8 q10,3 13,11z', C.chilli),
  },
  winter: { // the padded coat of New Year prints: a golden carp, and a tiger's head for a hat
    coat: C.chilli,
    chest: shape('M-14,-40 q12,-16 30,-2 l11,-9 q-3,10 1,18 l-12,-6 q-18,12 -30,-1z', C.yolk, edge(2.4)) + dot(-6, -41, 2, C.ink, FLAT)
      + line('M2,-48 q5,7 0,14 M10,-46 q4,6 0,11', 2, C.yolkDark),
    // The ears belong to the back so that the cap, painted later with the face, overlaps their
    // lower halves.
    back: (hair) => dot(-30, -178, 14, C.yolk) + dot(46, -178, 14, C.yolk) + dot(-30, -178, 7, C.chilli, FLAT)
      + dot(46, -178, 7, C.chilli, FLAT) + shortHair(hair),
    front: (hair) => fringe(hair) + shape('M-46,-134 C-48,-176 -18,-190 8,-190 C36,-190 64,-176 62,-134 Q8,-156 -46,-134Z', C.yolk)
      + line('M8,-186 v14 M-2,-180 h20 M0,-172 h16', 4) + dot(-18, -162, 4, C.ink, FLAT) + dot(34, -162, 4, C.ink, FLAT)
      + shape('M-50,-132 Q8,-154 66,-132 q3,9 -6,10 Q8,-140 -45,-122 q-8,-1 -5,-10z', C.enamel),
  },
  gentleman: { // a saucepan for a top hat, and his heart on the apron
    coat: C.taro,
    chest: apron(heart(3, -40, 0.62)),
    back: shortHair,
    front: (hair) => fringe(hair) + shape('M-24,-146 L-28,-204 Q8,-214 44,-204 L40,-146Z', '#5B4660')
      + shape('M-26,-168 Q8,-176 42,-168 L41,-150 H-25Z', C.yolk) + heart(8, -164, 0.5)
      + shape('M-52,-146 Q8,-164 68,-146 q4,9 -6,11 Q8,-150 -46,-135 q-10,-2 -6,-11z', '#5B4660'),
  },
  groom: { // a bowl for a cap, and a great silk flower on the chest
    coat: C.chilliDark,
    chest: line('M-18,-70 L28,-28 M22,-70 L-24,-28', 7, C.chilli) + dot(2, -44, 13, C.chilli, edge(3)) + dot(2, -44, 5, C.yolk, edge(2)),
    back: shortHair,
    front: (hair) => fringe(hair) + shape('M-40,-146 C-38,-176 -16,-188 8,-188 C34,-188 54,-176 56,-146Z', '#4A3A48')
      + shape('M-44,-152 Q8,-164 60,-152 v13 Q8,-151 -44,-139Z', C.chilli) + dot(8, -192, 8, C.chilli) + box(1, -159, 14, 14, 3, C.yolk, edge(2.4)),
  },
  bride: { // her veil is thrown back under a crown of dumplings' gold
    coat: C.chilli,
    chest: line('M-24,-30 Q2,-21 28,-30', 4, C.yolk) + line('M3,-60 V-36', 3, C.yolk) + dot(3, -52, 4, C.yolk, edge(2)) + dot(3, -41, 4, C.yolk, edge(2)),
    // The veil comes before the hair, so the hair lies on it. Both are in the back part, so the
    // coat and head then cover their middle.
    back: (hair) => shape('M-34,-176 Q-70,-130 -60,-56 Q8,-40 72,-56 Q82,-130 48,-176Z', '#E0523E') + longHair(hair),
    // The two tassels hang at -42 and 56, each 4 to 6 px outside the skin, so they frame the face
    // without crossing it.
    front: (hair) => curtain(hair) + shape('M-30,-160 l-6,-28 20,10 24,-24 24,24 20,-10 -6,28 Q8,-172 -30,-160Z', C.yolk) + dot(8, -180, 6, C.chilli, edge(2.4))
      + each([-42, 56], (x: number) => line(`M${x},-156 v26`, 2.5, C.yolk) + dot(x, -126, 5, C.yolk, edge(2.4))),
  },
  chief: {
    coat: '#7A8C4A',
    hair: '#F2EEE4',
    back: shortHair,
    // The beard takes the hair colour, so a caller's `hair` dyes it too, while the moustache keeps
    // its own tone. It is painted over the coat and apron, but the scarf comes later, with the
    // arms, and lies over the beard.
    front: (hair) => shape('M-30,-98 Q8,-88 46,-98 Q44,-58 8,-46 Q-26,-58 -30,-98Z', hair) + line('M-2,-92 q10,6 20,0', 5, '#D8CFBE')
      + shape('M-74,-140 Q-6,-164 8,-200 Q22,-164 90,-140 Q8,-122 -74,-140Z', '#E2B56A') // a pot lid of straw
      + line('M8,-196 L-36,-140 M8,-196 V-134 M8,-196 L52,-140', 3, '#C08D45') + dot(8, -200, 7, C.chilli),
  },
  fireGirl: {
    coat: '#D9682E',
    hair: '#C9402C',
    back: (hair) => shape('M-44,-132 Q-58,-92 -40,-62 q4,-12 10,-14 q2,12 10,16 H40 q4,-10 8,-16 q8,6 10,16 Q68,-92 56,-132Z', hair),
    // Scaling enlarges strokes too, so the group sets its own width: 2.6 x 1.5 draws as 3.9, near
    // the figure's 4.5, where an inherited 4.5 would draw as 6.75.
    front: (hair) => curtain(hair) + `<g transform="translate(8 -184) scale(1.5)" ${edge(2.6)}>${flame(0, 0)}</g>`,
  },
  witch: {
    coat: C.taro,
    hair: '#7FA0A8',
    back: longHair,
    front: (hair) => curtain(hair) + shape('M-30,-152 Q-6,-176 -2,-218 Q4,-232 26,-226 Q14,-214 22,-196 Q30,-170 48,-152Z', '#5B4660')
      + shape('M-62,-146 Q8,-172 80,-146 Q8,-126 -62,-146Z', '#5B4660') + line('M-26,-159 Q8,-170 43,-159', 8, C.yolk) + star(8, -164, 9, C.chilli, edge(2)),
  },
});
export type OutfitName = keyof typeof OUTFITS;

/** A player or one of the townspeople, 180 high, head around (6, -125); `coat` and `hair` are free colours. */
export const avatar = (kind: OutfitName = 'boy', { coat, hair, ...options }: FigureOptions & { coat?: string; hair?: string } = {}) => {
  const outfit = OUTFITS[kind];
  const cloth = coat ?? outfit.coat;
  // The caller's colour wins, then the outfit's, then dark brown: 'chief' alone gets '#F2EEE4',
  // 'boy' alone '#4B2F33'.
  const locks = hair ?? outfit.hair ?? '#4B2F33';
  // The glints have the same offsets in both eyes and are not mirrored, so the light seems to come
  // from one side.
  const eye = (x: number) => oval(x, -118, 6, 9, C.ink, FLAT) + dot(x + 2, -122, 3, '#FFF', FLAT) + dot(x - 2, -113, 1.6, '#FFF', FLAT);
  // `x` is the heel of the shoe, which is 25 wide. The leg starts at y = -30, above the coat's hem
  // at about -24 to -19, and the coat is painted later, so no gap shows at the hip.
  const leg = (x: number) => box(x + 3, -30, 18, 24, 3, '#4A4E63') + shape(`M${x},-1 v-6 q2,-8 12,-7 q12,0 13,13z`, '#5C3A34');
  // Hair and hat are part of `face`, so leaving that part out through `only` removes them too.
  // `figure` paints in the order of `PARTS`, not of these keys: the arms come after the tool,
  // which puts the hand over the spoon's handle.
  return figure({
    shadow: shadow(36),
    back: outfit.back(locks),
    leg1: leg(-24),
    leg2: leg(4),
    body: shape('M-18,-78 Q-30,-50 -28,-24 Q2,-14 32,-24 Q32,-52 22,-78Z', cloth) + (outfit.chest ?? APRON)
      + shape('M-38,-126 C-38,-158 -14,-170 8,-170 C34,-170 50,-152 50,-126 C50,-98 32,-80 8,-80 C-18,-80 -38,-98 -38,-126Z', SKIN),
    face: eye(-6) + eye(28) + line('M-14,-134 q7,-5 14,-2 M22,-136 q7,-3 13,2', 3.4)
      + shape('M5,-104 h14 q-1,9 -7,9 q-6,0 -7,-9z', C.chilliDark, edge(3))
      + each([-16, 38], (x: number) => oval(x, -104, 7, 4.5, C.blush, `${FLAT} opacity=".7"`)) + outfit.front(locks),
    tool: stick('M40,-34 L54,-92', 5) + oval(57, -104, 9, 14, C.wood), // cooking spoon
    arms: shape('M-20,-72 Q-40,-60 -38,-42 l12,2 q2,-14 10,-20z', cloth) + dot(-32, -38, 8, SKIN)
      + shape('M22,-72 Q42,-62 46,-50 l-10,8 q-8,-10 -14,-12z', cloth) + dot(43, -44, 8, SKIN)
      + shape('M-18,-82 Q2,-68 24,-82 l3,9 Q2,-56 -21,-73z', C.chilli)
      + shape('M-20,-76 l-16,4 6,6 -4,9 18,-10z', C.chilliDark), // scarf
  }, options, 4.5);
};

/** Laid over an avatar's face, whatever he wears: heavy lids, a frown and a tear. */
export const sulk = () => each([-1, 1], (side: number) => {
  // Mirrors about x = 11, the midpoint of the avatar's eyes at -6 and 28. Offsets 8 and 27 give 3
  // and -16 on the left, 19 and 38 on the right, wide enough for an eye of 12. If the eyes move,
  // 11 must move with them.
  const x = (away: number) => 11 + side * away;
  // A skin patch hides the top of the eye, which starts at y = -127, and the line along its lower
  // edge becomes the lid. The box that follows hides the open mouth in the same way before the
  // frown is drawn.
  return shape(`M${x(8)},-129 H${x(27)} V-117 L${x(8)},-122Z`, SKIN, FLAT) + line(`M${x(8)},-122 L${x(26)},-117`, 3.4);
}) + box(0, -109, 24, 20, 6, SKIN, FLAT) + line('M4,-95 q8,-9 16,0', 3.6)
  + shape('M36,-109 q9,12 0,15 q-9,-3 0,-15z', '#9CD3EE', edge(2.2));
