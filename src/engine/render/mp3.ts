/** Cuts an MP3 file into pieces that can be decoded one by one and then follow each other without a gap. */

const KBITS = [0, 32, 40, 48, 56, 64, 80, 96, 112, 128, 160, 192, 224, 256, 320];
const RATES = [44100, 48000, 32000];
const SAMPLES = 1152;
/** The number of frames in a piece, which then lasts about six seconds. */
const FRAMES_IN_PIECE = 250;
/** Extra frames before and after a piece: decoders need the frames before, and some leave out a moment at the start. */
const [LEAD, TAIL] = [10, 2];
/** This many frames last a whole number of samples, even if the device has the other usual rate. */
const stepOf = (rate: number) => (rate === 44100 ? 49 : 5);

interface Piece {
  bytes: ArrayBuffer;
  /** Where to begin in the decoded piece, in samples of the device. */
  from: number;
  /** How much of the decoded piece to play, in samples of the device. */
  length: number;
}

export class Mp3 {
  /** The file's samples in each second. */
  private readonly rate: number;
  /** The byte at which each frame begins, and at the end of the list the byte at which the last one ends. */
  private readonly frames: number[] = [];

  /** @returns null for any other format */
  static open(bytes: ArrayBuffer): Mp3 | null {
    const mp3 = new Mp3(new Uint8Array(bytes));
    return mp3.frames.length > FRAMES_IN_PIECE ? mp3 : null;
  }

  private constructor(private readonly bytes: Uint8Array) {
    const hasTitle = String.fromCharCode(...bytes.subarray(0, 3)) === 'ID3';
    const size = hasTitle ? bytes.subarray(6, 10).reduce((sum, byte) => sum * 128 + byte, 0) + 10 : 0;
    this.rate = RATES[((bytes[size + 2] ?? 0) >> 2) & 3] ?? 0;
    // The first frame only describes the others, so it is left out.
    for (let at = this.frameAfter(size); at <= bytes.length; at = this.frameAfter(at)) this.frames.push(at);
  }

  get seconds(): number {
    return ((this.frames.length - 1 - TAIL) * SAMPLES) / this.rate;
  }

  /**
   * The piece to play from `place` on. It lasts until `end`, or some seconds.
   * @param rate the samples that the device plays in a second; `place` and `end` are counted in these
   */
  pieceAt(place: number, end: number, rate: number): Piece {
    const frame = (SAMPLES * rate) / this.rate;
    const step = stepOf(this.rate);
    const first = Math.max(0, Math.floor((place / frame - LEAD) / step) * step);
    const last = Math.min(first + FRAMES_IN_PIECE, this.frames.length - 1);
    const from = place - Math.round(first * frame);
    const most = Math.round((last - first - TAIL) * frame) - from;
    const rest = end - place;
    return {
      bytes: this.bytes.slice(this.frames[first], this.frames[last]).buffer,
      from,
      // A very short last piece would end before the next one is decoded, so the rest is divided into two halves.
      length: rest > most ? Math.min(most, Math.ceil(rest / 2)) : rest,
    };
  }

  private frameAfter(at: number): number {
    const [sync, , format = 0] = this.bytes.subarray(at, at + 3);
    const bits = KBITS[format >> 4];
    if (sync !== 0xff || !bits) return Number.POSITIVE_INFINITY;
    return at + Math.floor((bits * 144_000) / this.rate) + ((format >> 1) & 1);
  }
}
