/*
 * Plays two accounts on two pages against each other: they trade by mail, marry, fight a battle as
 * a team and divorce. What one page does becomes a question or a notice on the other, so the order
 * of the lines is the order of the story. The functions handed to `evaluate` and `waitForFunction`
 * run in the page and get ids and paths as arguments.
 */
import { expect, test } from 'vitest';
import { PROPS } from '../../content/tables/propIDs';
import { FormPath } from '../../src/define/client';
import type { PropGrid } from '../../src/form/base/PropGrid';
import type { TeamInviteListItem } from '../../src/form/team/TeamInviteListItem';
import type { Player } from './player';
import { openPlayer } from './players';
import { both, leaveResult, playing, reaches } from './together';

async function inTown(account: string): Promise<Player> {
  const player = await openPlayer({ viewport: { width: 400, height: 180 } });
  await player.enterTown(account);
  return player;
}

async function taps(player: Player, ...targets: string[]): Promise<void> {
  for (const target of targets) await player.tap(target);
}

/**
 * `void` drops whatever the opening resolves to, since a result of `evaluate` would have to be
 * serialised on its way back.
 */
const enterHall = (player: Player) =>
  player.page.evaluate(async (path) => void (await dev.formMgr.openFormPath(path)), FormPath.MARRY_FORM);

/**
 * Looks only at cells that are active in the hierarchy, so that a hidden one with the same item is
 * not tapped. Undefined lets `waitForFunction` ask again.
 */
function cellOf(propsId: number) {
  const cells = dev.game.root.findComponents<PropGrid>('PropGrid');
  return cells.find(({ node, itemData }) => node.activeInHierarchy && itemData?.propsId === propsId)?.node;
}

function inviteButtonOf(uin: number) {
  const rows = dev.game.root.findComponents<TeamInviteListItem>('TeamInviteListItem');
  return rows.find(({ itemData }) => itemData?.uin === uin)?.inviteBtn.node;
}

/** What another player asks takes no answer until it has been seen for a moment of the game's time. */
const look = () => new Promise<void>((seen) => dev.game.root.after(0.5, seen));

/**
 * The words come first, so that the pause is counted from the moment the question is on the
 * screen.
 */
async function confirm(player: Player, words: string): Promise<void> {
  await player.sees(words);
  await player.page.evaluate(look);
  await player.tap('sureBtn');
}

/**
 * The award window is closed by its path, which needs no button to tap.
 */
async function receives(player: Player): Promise<void> {
  await player.sees('收取附件成功');
  await player.page.evaluate((path) => dev.formMgr.closeFormPath(path), FormPath.AWARD_TIP_FORM);
}

test('two pages trade by mail, marry, stand their trial and part', async () => {
  const [he, she] = await Promise.all([inTown('demo'), inTown('demo2')]);
  await both((player) => taps(player, 'mailBtn'));
  await taps(he, '结婚礼堂的心意', '提取邮件');
  await receives(he);
  await taps(he, '写信', 'receiveBtn', 'ID:10002');
  // The cell is compared with `===`, so the id has to be a number here.
  await he.tap(await he.page.waitForFunction(cellOf, Number(PROPS.flour)));
  await he.type('propCountEditBox', '2');
  await he.tap('coinToggle');
  await he.type('costCoinEditBox', '700');
  await taps(he, 'sendBtn', '收件箱');
  await taps(she, '发送筛过的面粉 ');
  await she.sees('付费邮件需要支付700金币');
  await taps(she, '提取邮件');
  await confirm(she, '收取附件需要支付700金币');
  await receives(she);
  await taps(he, '货款到了');
  await he.sees('锅铲侠为“发送筛过的面粉”付了钱');
  await taps(he, '提取邮件');
  await receives(he);
  await both((player) => taps(player, 'closeBtn'));

  await enterHall(he);
  await taps(he, 'weddingBtn', 'chooseMateBtn', 'ID:10002', 'postWeddingBtn');
  await confirm(he, '发送了结婚请求');
  await confirm(she, '立即前往结婚礼堂');
  await taps(she, 'agreeMarryBtn');
  await confirm(she, '等待对方确认');
  await confirm(he, '同意了你的结婚请求');
  await taps(he, 'sureMarryBtn');
  await both((player) => confirm(player, '恭喜你已经和'));
  await both((player) => player.sees('220/300'));

  await taps(he, 'marryPassBtn', '守住喜糖');
  await he.sees('离队');
  await taps(he, '好友');
  // The same id that the mail and the proposal picked as 'ID:10002'.
  await he.tap(await he.page.waitForFunction(inviteButtonOf, 10002));
  await confirm(she, '邀请');
  await he.sees('请离');
  await taps(he, '开始战斗');
  await both(async (player) => {
    await reaches(player, '退出战斗');
    await player.tap('startBattleBtn');
  });
  await both(playing);
  await he.tap('speedValueBtn');
  await both((player) => player.tap('autoBattleBtn'));
  await both((player) => leaveResult(player, '出海冒险'));

  await both(enterHall);
  await both((player) => player.sees('320/1000'));
  await taps(he, 'divorceBtn');
  await confirm(he, '离婚将花费');
  // Her page has tapped nothing since he asked for the divorce, so the button there shows that his
  // step has reached her.
  await she.whereIs('weddingBtn');
  expect([he.errors, she.errors]).toEqual([[], []]);
});
