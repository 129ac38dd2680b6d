/** Cuts a file so that its decoded pieces fit together to the sample. */

const KBITS = [0, 32, 40, 48, 56, 64, 80, 96, 112, 128, 160, 192, 224, 256, 320];
const RATES = [44100, 48000, 32000];
const SAMPLES = 1152;
/** Some six seconds. */
const FRAMES_IN_PIECE = 250;
/** A decoder needs what came before, and some leave out a moment at the start. */
const [LEAD, TAIL] = [10, 2];
/** So many frames are whole samples also where the device has the other usual rate. */
const stepOf = (rate: number) => (rate === 44100 ? 49 : 5);

interface Piece {
  bytes: ArrayBuffer;
  /** Samples of the device from the piece's own start, and how many to play. */
  from: number;
  length: number;
}

export class Mp3 {
  /** Samples of the file each second. */
  private readonly rate: number;
  /** Where each frame begins, and the last one ends. */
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
    // The first one only tells about the others.
    for (let at = this.frameAfter(size); at <= bytes.length; at = this.frameAfter(at)) this.frames.push(at);
  }

  get seconds(): number {
    return ((this.frames.length - 1 - TAIL) * SAMPLES) / this.rate;
  }

  /**
   * What to play from a place on, up to another or for some seconds.
   * @param rate of the device; places are in its samples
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
      // While a very short last one is heard, no other could be decoded.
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
