/** The agreements as pages, which an operator keeps beside its hall. */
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

/** The game's spare font lies beside the pages, for devices that cannot write Chinese. */
const FONT = fileURLToPath(new URL('../../node_modules/@fontsource/noto-sans-sc/', import.meta.url));
const FONT_STYLE = '400.css';
const FONT_FILE = /\/resource\/(400\.css|files\/[\w-]+\.woff2)$/;

/** Null for anything else that is asked for. */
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
  body { box-sizing: border-box; min-height: 100vh; margin: 0; display: flex; flex-direction: column; gap: 8px; color: #6b4a3a; background: #fff7e4; font: 18px/1.55 "PingFang SC", "Microsoft YaHei", "Noto Sans CJK SC", "Noto Sans SC", sans-serif }
  h1, h2, p { margin: 0; color: #3b2320; font-size: 20px }
  h1 { font-size: 22px }
  p { color: inherit; font-size: 18px }
  section { flex: 1 0 auto; display: flex; align-items: center; gap: 16px; padding: 6px 18px; background: #fbe8c6; border: 2px solid #e3bf8a; border-radius: 14px }
  b { flex: none; width: 54px; line-height: 54px; border-radius: 50%; text-align: center; color: #3b2320; background: #edb6a5; font-size: 24px }
  section:nth-of-type(5n + 2) b { background: #ffe2a9 }
  section:nth-of-type(5n + 3) b { background: #ced9aa }
  section:nth-of-type(5n + 4) b { background: #bcccd4 }
  section:nth-of-type(5n + 5) b { background: #d6c5d5 }
</style>
<h1>${title}</h1>
${cards}
</html>
`;
}

/** A paragraph with its heading, which ends in a colon, and a seal with what that begins with. */
function card(line: string): string {
  const [, heading = '', text = line] = /^([^，。：]+)：(.+)$/.exec(line) ?? [];
  const seal = heading.replace(/^.、/, '').charAt(0);
  return `<section>${seal && `<b>${seal}</b>`}<div><h2>${heading}</h2><p>${text}</p></div></section>`;
}
