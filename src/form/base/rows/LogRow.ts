import { setPicture } from '../../../components/base';
import { ScrollListItem } from '../../../components/list';
import type { Label, Sprite } from '../../../engine';
import { plainWords } from '../words';

/** More than a row has room for. */
const LONGEST_LINE = 200;

/** Servers begin most lines with the moment; its year and seconds tell nobody anything. */
const MOMENT = /^\d{4}-(\d\d-\d\d \d\d:\d\d):\d\d\s+/;

/** What a line is about, by its words; the first that fits. */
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

/** The base of rows that show a line of a log. Its look is `logRow`. */
export abstract class LogRow<T> extends ScrollListItem<T> {
  iconSprite!: Sprite;
  timeLabel!: Label;
  logLabel!: Label;

  /** The server's words, with players' names in them. */
  protected showLine(line: string): void {
    const topic = TOPICS.find(([words]) => words.test(line));
    void setPicture(this.iconSprite, `image/icon/${topic?.[1] ?? OTHER}`);
    this.timeLabel.text = MOMENT.exec(line)?.[1] ?? '';
    this.logLabel.text = plainWords(line.replace(MOMENT, ''), LONGEST_LINE);
  }
}
