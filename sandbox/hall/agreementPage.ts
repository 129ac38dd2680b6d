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
  const lines = (texts?.[key] ?? []).map((line) => `<p>${line}</p>`).join('\n');
  return `<!doctype html>
<html lang="zh-CN">
<meta charset="utf-8">
<title>${title}</title>
<link rel="stylesheet" href="${FONT_STYLE}">
<style>
  body { margin: 0 32px 32px; color: #6b4a3a; background: #fff7e4; font: 18px/1.7 "PingFang SC", "Microsoft YaHei", "Noto Sans CJK SC", "Noto Sans SC", sans-serif }
  h1 { color: #3b2320; font-size: 26px }
</style>
<h1>${title}</h1>
${lines}
</html>
`;
}
