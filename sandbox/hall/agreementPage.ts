/** The agreements as web pages. A real operator keeps them beside its hall. */
import { readFile } from 'node:fs/promises';
import { fileURLToPath } from 'node:url';
import type { World } from '../World';

const AGREEMENT_PATH = '/resource/protocol.html';

const AGREEMENT = ['protocol', '用户协议'] as const;
/** By the "type" of the page's address, and where two policies share it also by its "aids". */
const PAGES = new Map<string, readonly [key: string, title: string]>([
  ['2', ['privacy', '隐私政策']],
  ['2/10', ['children', '儿童隐私保护政策']],
]);

/** Pictures for the paragraphs, drawn around (0, 0). A paragraph gets the first whose words are in its heading. */
const ICONS: readonly (readonly [words: RegExp, svg: string])[] = [
  [
    /账号|信息/,
    '<path d="M-8-4v-6a8 8 0 0 1 16 0v6" fill="none" stroke-width="5"/><rect x="-13" y="-5" width="26" height="21" rx="5" fill="#ffb938"/><path d="M0 5v2" stroke-width="5"/>',
  ],
  [
    /聊天/,
    '<path d="M-16-18h32q4 0 4 4v18q0 4-4 4h-18l-10 9v-9h-4q-4 0-4-4v-18q0-4 4-4z" fill="#bfe0d2"/><path d="M-9-5h0M0-5h0M9-5h0" stroke-width="6"/>',
  ],
  [
    /道具/,
    '<path d="M0-11q-16-2-12-9t12 9q8-16 12-9t-12 9z" fill="#ffb938"/><path d="M-17-4h34v22h-34z" fill="#c93a2a"/><path d="M-20-11h40v9h-40z" fill="#e0604a"/><path d="M0-10v27" stroke="#ffb938" stroke-width="5"/>',
  ],
  [
    /年人|监护人|同意/,
    '<path d="M-19 19q0-20 13-20t13 20z" fill="#2b7a75"/><circle cx="-6" cy="-9" r="10" fill="#fcd9b4"/><path d="M3 19q0-13 8-13t8 13z" fill="#c93a2a"/><circle cx="11" cy="2" r="7" fill="#fcd9b4"/>',
  ],
  [
    /删除/,
    '<path d="M-13-8h26l-3 27h-20z" fill="#c6d0d4"/><path d="M-5-1l1 12M5-1l-1 12M-17-9h34M-4-10v-5h8v5" fill="none"/>',
  ],
  [
    /./,
    '<path d="M1-21c3 10 14 14 13 26-1 9-7 13-14 13s-14-5-14-14c0-8 5-10 7-16 4 1 8-3 8-9z" fill="#f0622d"/><path d="M1-4c1 6 7 7 6 13-1 4-4 5-7 5s-7-2-7-6 6-6 8-12z" fill="#ffb938" stroke="none"/>',
  ],
];

/** The game's spare font lies beside the pages, for devices that cannot write Chinese. */
const FONT = fileURLToPath(new URL('../../node_modules/@fontsource/noto-sans-sc/', import.meta.url));
const FONT_STYLE = '400.css';
const FONT_FILE = /\/resource\/(400\.css|files\/[\w-]+\.woff2)$/;

/** The file at this address; null for any other address. */
export async function agreementFile(world: World, url = ''): Promise<{ type: string; body: Uint8Array } | null> {
  if (url.includes(AGREEMENT_PATH)) return { type: 'text/html', body: Buffer.from(await agreementPage(world, url)) };
  const [, file] = FONT_FILE.exec(url) ?? [];
  return file ? { type: file === FONT_STYLE ? 'text/css' : 'font/woff2', body: await readFile(FONT + file) } : null;
}

async function agreementPage({ content }: World, url: string): Promise<string> {
  const asked = new URLSearchParams(url.split('?')[1]);
  const type = asked.get('type') ?? '';
  const [key, title] = PAGES.get(`${type}/${asked.get('aids')}`) ?? PAGES.get(type) ?? AGREEMENT;
  const texts = await content.json<Record<string, string[]>>('config/game/notice/protocol');
  const cards = (texts?.[key] ?? []).map(card).join('\n');
  return `<!doctype html>
<html lang="zh-CN">
<meta charset="utf-8">
<title>${title}</title>
<link rel="stylesheet" href="${FONT_STYLE}">
<style>
  html { color-scheme: only light }
  body { box-sizing: border-box; min-height: 100vh; margin: 0; display: flex; flex-direction: column; gap: 8px; color: #6b4a3a; background: #fff7e4; font: 20px/1.55 "PingFang SC", "Microsoft YaHei", "Noto Sans CJK SC", "Noto Sans SC", sans-serif }
  h1, h2, p { margin: 0; color: #3b2320; font-size: 22px }
  /* Hidden, since the window around the page shows the title. */
  h1 { position: absolute; clip-path: inset(50%) }
  p { color: inherit; font-size: 20px }
  section { flex: 1 0 auto; display: flex; align-items: center; gap: 16px; padding: 6px 18px; background: #fbe8c6; border: 2px solid #e3bf8a; border-radius: 14px }
  svg { flex: none; width: 54px; border-radius: 50%; background: #edb6a5; stroke: #3b2320; stroke-width: 3; stroke-linejoin: round; stroke-linecap: round }
  section:nth-of-type(5n + 2) svg { background: #ffe2a9 }
  section:nth-of-type(5n + 3) svg { background: #ced9aa }
  section:nth-of-type(5n + 4) svg { background: #bcccd4 }
  section:nth-of-type(5n + 5) svg { background: #d6c5d5 }
</style>
<h1>${title}</h1>
${cards}
</html>
`;
}

/** A paragraph with its heading, which ends in a colon, and a picture of what it is about. */
function card(line: string): string {
  const [, heading = '', text = line] = /^([^，。：]+)：(.+)$/.exec(line) ?? [];
  const icon = ICONS.find(([words]) => words.test(heading))?.[1];
  return `<section>${icon ? `<svg viewBox="-27 -27 54 54">${icon}</svg>` : ''}<div><h2>${heading}</h2><p>${text}</p></div></section>`;
}
