/**
 * The last font of the stack, for devices without a Chinese one. Its files hold some hundred characters each, and come
 * when a text needs them. A style sheet would leave that to the browser, which never repeats a failed download of a font.
 */
import ranges from '@fontsource/noto-sans-sc/unicode.json';
import { isLineFailure } from '../backend';
import { readFile } from './files';

const FOLDER = '/node_modules/@fontsource/noto-sans-sc/files';
const addresses = import.meta.glob<string>(
  ['/node_modules/@fontsource/noto-sans-sc/files/*-{400,700}-normal.woff2', '!**/*-simplified-*'],
  { query: '?url', import: 'default', eager: true },
);

/** A file that has failed is asked for again after this time, if a text still needs it. */
const PAUSE_MS = 3000;
/** How long each file that can't be read waits the next time: twice as long as before, unless the line has lost it. */
const pauses = new Map<string, number>();

interface Part {
  name: string;
  unicodeRange: string;
}

/** The part of the font that holds a character. */
const partOf = new Map<string, Part>();
for (const [name, unicodeRange] of Object.entries(ranges)) {
  const part = { name: name.replace(/[[\]]/g, ''), unicodeRange };
  for (const range of unicodeRange.split(',')) {
    const [first, last = first] = range
      .slice('U+'.length)
      .split('-')
      .map((code) => Number.parseInt(code, 16));
    for (let code = first!; code <= last!; code++) partOf.set(String.fromCodePoint(code), part);
  }
}

/** Whether each file that was asked for has come, by its name. */
const files = new Map<string, boolean>();
let hasNews = false;

async function fetchFile(file: string, weight: string, unicodeRange: string): Promise<void> {
  files.set(file, false);
  try {
    const font = await readFile(addresses[`${FOLDER}/${file}`]!, async (bytes) =>
      new FontFace('Noto Sans SC', await bytes.arrayBuffer(), { weight, unicodeRange }).load(),
    );
    document.fonts.add(font);
    files.set(file, true);
  } catch (error) {
    const pause = (!isLineFailure(error) && pauses.get(file)) || PAUSE_MS;
    pauses.set(file, 2 * pause);
    await new Promise((resolve) => setTimeout(resolve, pause));
    files.delete(file);
    readPage();
  }
  hasNews = true;
}

function hasCome(character: string, weight: string): boolean {
  const part = partOf.get(character);
  if (!part) return true;
  const file = `noto-sans-sc-${part.name}-${weight}-normal.woff2`;
  if (!files.has(file)) void fetchFile(file, weight, part.unicodeRange);
  return files.get(file)!;
}

/** The characters of a text whose files have yet to come. Those that nobody has asked for are fetched now. */
export function awaited(text: string, isBold = false): Set<string> {
  const weight = isBold ? '700' : '400';
  return new Set([...text].filter((character) => !hasCome(character, weight)));
}

/** Whether texts have to be drawn anew, since a file has come or can be asked for again. */
export function takeNews(): boolean {
  const isNew = hasNews;
  hasNews = false;
  return isNew;
}

/** The page's own notices and the text field in use are not drawn by the game. */
function readPage(): void {
  // biome-ignore lint/performance/useDomNodeTextContent: only what is seen needs its font.
  awaited(document.body.innerText);
  const field = document.activeElement;
  if (field instanceof HTMLInputElement || field instanceof HTMLTextAreaElement) awaited(field.value);
}
readPage();
for (const event of ['input', 'focusin', 'resize', 'error']) addEventListener(event, readPage);
