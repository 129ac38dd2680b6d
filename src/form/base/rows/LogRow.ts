import { setPicture } from '../../../components/base';
import { ScrollListItem } from '../../../components/list';
import { plainWords } from '../../../core/words';
import type { Label, Sprite } from '../../../engine';

/** In characters; more than a row has room for. */
const LONGEST_LINE = 200;

/** The date and time with which most lines of the server begin. The year and the seconds are not shown. */
const MOMENT = /^\d{4}-(\d\d-\d\d \d\d:\d\d):\d\d\s+/;

/** The icon for a line, chosen by its words. The first match counts. */
const TOPICS: readonly (readonly [words: RegExp, icon: string])[] = [
  [/任务/, 'task'],
  [/首领|远征|守住|打赢|挑战/, 'stage'],
  [/捐/, 'gift'],
  [/加入|退出|离开|申请|会员|会长/, 'friend'],
  [/升/, 'rise'],
  [/买|卖/, 'bag'],
  [/商店|货架/, 'shop'],
];
const OTHER = 'book';

/** The base of rows that show a line of a log. Their prefab is `logRowPrefab(Class, …)`. */
export abstract class LogRow<T> extends ScrollListItem<T> {
  iconSprite!: Sprite;
  timeLabel!: Label;
  logLabel!: Label;

  /** `line` is the server's text. It may contain names that players have chosen. */
  protected showLine(line: string): void {
    const topic = TOPICS.find(([words]) => words.test(line));
    void setPicture(this.iconSprite, `image/icon/${topic?.[1] ?? OTHER}`);
    this.timeLabel.text = MOMENT.exec(line)?.[1] ?? '';
    this.logLabel.text = plainWords(line.replace(MOMENT, ''), LONGEST_LINE);
  }
}
