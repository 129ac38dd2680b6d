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

/** What the synthesiser is told as it is, from 0 to 127. */
interface Place {
  volume?: number;
  /** 64 is the middle, 0 the left. */
  pan?: number;
  /** Echo. */
  room?: number;
}

export interface Voice extends Place {
  instrument: Instrument;
  /** Of its digits, against the key. */
  octave?: number;
  /** The lowest note for signs of a chord, as a MIDI number. */
  from?: number;
  /** How hard it is played, from 0 to 127. */
  level: number;
  /** Milliseconds behind the beat; winds need some time to speak. */
  late?: number;
  /** The part of a note's time that sounds; above 1 a string rings on. */
  hold?: number;
  /** Long tones swell and tremble. */
  isBreath?: boolean;
}

interface Drummer extends Place {
  level: number;
  late?: number;
}

interface Section<Part extends string> {
  chords: string;
  /** Louder or softer than the others. */
  level?: number;
  lines: Partial<Record<Part, string>>;
  drums?: Partial<Record<Drum, string>>;
}

export interface Piece<Part extends string = string, Name extends string = string> {
  /** The note that "1" stands for. */
  key: 'C' | 'D' | 'Eb' | 'E' | 'F' | 'G' | 'A' | 'Bb';
  /** Beats a minute. */
  bpm: number;
  /** Beats a bar, four if not told. */
  beats?: number;
  /** Where the second half of a beat begins: 0.5 is straight, 0.67 a shuffle. */
  swing?: number;
  /** Played once and left to fade away; other pieces begin again without a gap. */
  isOnce?: boolean;
  band: Record<Part, Voice>;
  drummer: Drummer;
  sections: Record<Name, Section<Part>>;
  /** The sections in the order in which they are played. */
  form: NoInfer<Name>[];
}

/** Has the compiler check that all lines belong to somebody in the band, and that the form names sections. */
export const piece = <Part extends string, Name extends string>(notes: Piece<Part, Name>): Piece => notes;
