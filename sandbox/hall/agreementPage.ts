/** The agreements as pages, which an operator keeps beside its hall. */
import type { World } from '../World';

export const AGREEMENT_PATH = '/resource/protocol.html';

/** By the "type" of the page's address. */
const TITLES: Record<number, [key: string, title: string]> = {
  1: ['protocol', '用户协议'],
  2: ['privacy', '隐私政策'],
};

/** The game's own spare font, for devices that cannot write Chinese. Only `npm start` serves it from there. */
const SPARE_FONT = '/node_modules/@fontsource/noto-sans-sc/400.css?direct';

export async function agreementPage({ content }: World, url: string): Promise<string> {
  const [key, title] = TITLES[Number(new URLSearchParams(url.split('?')[1]).get('type'))] ?? TITLES[1]!;
  const texts = await content.json<Record<string, string[]>>('config/game/notice/protocol');
  const lines = (texts?.[key] ?? []).map((line) => `<p>${line}</p>`).join('\n');
  return `<!doctype html>
<html lang="zh-CN">
<meta charset="utf-8">
<title>${title}</title>
<link rel="stylesheet" href="${SPARE_FONT}">
<style>
  body { margin: 0 32px 32px; color: #6b4a3a; background: #fff7e4; font: 18px/1.7 "PingFang SC", "Microsoft YaHei", "Noto Sans CJK SC", "Noto Sans SC", sans-serif }
  h1 { color: #3b2320; font-size: 26px }
</style>
<h1>${title}</h1>
${lines}
</html>
`;
}
