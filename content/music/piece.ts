/**
 * How a piece of music is written down. `npm run music` plays and records it.
 *
 * A line holds the notes of one part. "|" parts the bars, and the signs of a bar share its time equally: eight signs are
 * eighths. A line that is shorter than its section starts again.
 *
 *   1 to 7    a note of the major scale, as in numbered notation; #4 and b7 are borrowed ones
 *   ' and ,   an octave up, an octave down
 *   -  0      hold on, rest
 *   5/6       two notes in the time of one
 *   ! ? ~ %   behind a note: loud, soft, with a grace note, struck again and again
 *   a b c *   the low, middle and high note of the bar's chord, all three
 *   R T F >   for a bass: root, third and fifth of the chord, a step that leads to the next root
 *
 * Chords: 1 is major, 6m minor, 5s has a fourth in place of the third; two in a bar have half of it each.
 * Drums: X loud, x, o soft, "." nothing.
 */
import type { Drum, Instrument } from './instruments';

/** Settings that the synthesiser gets as they are, from 0 to 127. */
interface Place {
  volume?: number;
  /** 64 is the middle, 0 the left. */
  pan?: number;
  /** How much the room echoes. */
  room?: number;
}

export interface Voice extends Place {
  instrument: Instrument;
  /** Octaves by which the part's digits are higher or lower than the key's. */
  octave?: number;
  /** The lowest note for signs of a chord, as a MIDI number. */
  from?: number;
  /** How hard it is played, from 0 to 127. */
  level: number;
  /** Milliseconds by which the part plays after the beat, or before it if the number is negative. */
  late?: number;
  /** The part of a note's time that sounds; above 1 a string rings on. */
  hold?: number;
  /** For wind instruments: long notes swell and tremble. */
  isBreath?: boolean;
}

interface Drummer extends Place {
  level: number;
  late?: number;
}

interface Section<Part extends string> {
  chords: string;
  /** How much louder or softer this section is than the others. */
  level?: number;
  lines: Partial<Record<Part, string>>;
  drums?: Partial<Record<Drum, string>>;
}

export interface Piece<Part extends string = string, Name extends string = string> {
  /** The note that the digit 1 stands for. */
  key: 'C' | 'D' | 'Eb' | 'E' | 'F' | 'G' | 'A' | 'Bb';
  /** Beats in a minute. */
  bpm: number;
  /** Beats in a bar; 4 if left out. */
  beats?: number;
  /** Where the second half of a beat begins: 0.5 for even halves, 0.67 for a shuffle. */
  swing?: number;
  /** The piece is played once and fades away. Other pieces begin again without a gap. */
  isOnce?: boolean;
  band: Record<Part, Voice>;
  drummer: Drummer;
  sections: Record<Name, Section<Part>>;
  /** The sections in the order in which they are played. */
  form: NoInfer<Name>[];
}

/** Lets the compiler check that all lines belong to somebody in the band, and that the form names sections. */
export const piece = <Part extends string, Name extends string>(notes: Piece<Part, Name>): Piece => notes;
