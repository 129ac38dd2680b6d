/*
 * Covers the way from the welcome screen into the town, and back to it after trouble. Registration
 * and a return visit come first, then failures made by blocking requests and sockets on the page,
 * then two devices that compete for one account. Blocks are set before the step that should fail
 * and lifted before the step that should succeed.
 */
import { expect, test } from 'vitest';
import { openPlayer } from './players';

test('a new player reads, registers, chooses a group and enters; the next visit needs no password', async () => {
  const player = await openPlayer();
  await player.sees('抵制不良游戏');
  await player.tap('registerBtn');
  await player.sees('注册账号');
  await player.type('accountNameEditBox', 'newcomer');
  // Tab must lead from the account box to the password box, and Enter must send the form; no other
  // tap does it here.
  await player.page.keyboard.press('Tab');
  await player.page.keyboard.type('a secret');
  await player.page.keyboard.press('Enter');
  await player.sees('注册完成');
  await player.tap('enterGameBtn');
  await player.sees('灶台一区-1区');

  await player.tap('noticeBtn');
  await player.sees('欢迎来到厨灶守城演练场');
  await player.tap('联系客服');
  await player.sees('演练场没有人工客服');
  await player.tap('closeBtn');

  await player.tap('startGameBtn');
  await player.sees('请先同意用户协议');
  await player.tap('sureBtn');
  await player.tap('《Vexa游戏隐私政策》 ');
  // The policy is a document in a frame, not a text of the game, so `sees` wouldn't find it.
  await player.page.frameLocator('iframe').getByText('这些信息不会卖给任何人。').waitFor();
  await player.tap('closeBtn');
  await player.tap('agreementBtn');

  await player.tap('switchGroupBtn');
  await player.tap('1-10服');
  await player.tap('2 - 灶台二区');
  await player.sees('灶台二区-2区');
  await player.tap('startGameBtn');
  // The second group refuses entry, so the player has to go back to the first one before he can
  // start.
  await player.sees('服务器正在维护中，维护结束时间 ');
  await player.tap('sureBtn');
  await player.tap('switchGroupBtn');
  await player.tap('1 - 灶台一区');
  await player.startGame();
  await player.sees('lv.1');

  await player.page.reload();
  await player.sees('灶台一区-1区');
  // The password was "a secret", so finding its second word in the storage would mean that it had
  // been kept.
  expect(await player.page.evaluate(() => JSON.stringify(localStorage))).not.toContain('secret');
  await player.startGame();
  expect(player.errors).toEqual([]);
});

test('a wrong password, lost tables and a lost server are told, and leave a way on', async () => {
  const player = await openPlayer();
  await player.page.route('**/hall', (route) => route.abort());
  // From the start, or they would be read ahead.
  await player.page.route('**/config/game/data*', (route) => route.abort());
  await player.logIn('demo', 'wrong');
  await player.sees('连接服务器失败');
  await player.tap('sureBtn');
  await player.page.unroute('**/hall');
  await player.tap('loginBtn');
  await player.sees('密码不对');
  await player.tap('sureBtn');
  // As a password manager does it, behind the text boxes.
  for (const field of ['username', 'current-password']) {
    await player.page.locator(`form input[autocomplete=${field}]`).fill('demo', { force: true });
  }
  await player.tap('loginBtn');
  await player.sees('灶台一区-1区');
  await player.tap('agreementBtn');

  let isServerUp = false;
  // One function for each socket that got through, to cut it later from the test.
  const cuts: (() => Promise<void>)[] = [];
  await player.page.routeWebSocket(/\/ws$/, (socket) => {
    // While the server counts as down, a new socket is closed without being connected to anything.
    if (!isServerUp) return void socket.close();
    const server = socket.connectToServer();
    cuts.push(async () => {
      await Promise.all([server.close(), socket.close()]);
    });
  });
  await player.tap('startGameBtn');
  await player.sees('连接服务器失败');
  await player.tap('sureBtn');
  isServerUp = true;
  await player.tap('startGameBtn');
  await player.sees('加载配置出错，请重新启动游戏');
  // Lifted before the message is confirmed, since the welcome screen that follows leads to a start
  // that needs the tables.
  await player.page.unroute('**/config/game/data*');
  await player.tap('sureBtn');
  await player.sees('抵制不良游戏');
  await player.sees('灶台一区-1区');
  await player.startGame();

  isServerUp = false;
  // The flag falls first, so that attempts to reconnect fail too. The wait runs beside the cuts
  // because the number in the notice may soon change.
  await Promise.all([player.sees('网络断开连接,正在重连 (1)'), ...cuts.map((cut) => cut())]);
  isServerUp = true;
  await player.page.waitForFunction(() => dev.logicClient.connected);
  // The notice stands until the last of the connections is back.
  await player.page.waitForFunction(() => !dev.shownTexts().join().includes('正在重连'));
});

test('a second device throws the first one out, which may come back', async () => {
  const [first, second] = [await openPlayer(), await openPlayer({ viewport: { width: 844, height: 390 } })];
  await first.logIn('demo2');
  await first.sees('灶台一区-1区');
  await first.tap('agreementBtn');
  await first.startGame();

  await second.logIn('demo2');
  // The login alone throws the first device out, before the second has entered the town.
  await first.sees('您已下线');
  await second.sees('灶台一区-1区');
  await second.tap('agreementBtn');
  await second.startGame();

  await first.tap('sureBtn');
  await first.sees('灶台一区-1区');
  // Being back on the welcome screen doesn't disturb the second device; it goes offline once the
  // first starts the game.
  expect(await second.page.evaluate(() => dev.logicClient.connected)).toBe(true);
  await first.startGame();
  await second.sees('您已下线');
});
