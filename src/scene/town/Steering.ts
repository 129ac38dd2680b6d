import { formMgr } from '../../core/formMgr';
import { PLAYER_ANI_TYPE } from '../../define';
import { input, type KeyEvent, type Point, type ScreenTouchEvent } from '../../engine';
import { DIRECTION_KEYS, dragDirection, keyDirection, STILL } from './directions';
import { FULL_INPUT } from './movement';

const { IDLE, RUN } = PLAYER_ANI_TYPE;
/** When the vertical part of a direction (0 to 1) is larger than this, the player moves straight up or down. */
const UPRIGHT = 0.8;

/** Where the player wants to go: he holds direction keys, or drags a finger anywhere over the town. */
export class Steering {
  /** The wanted direction; each axis from -100 to 100. */
  directionVer: Point = STILL;
  actionType = IDLE;
  /** The `Direction` flags of the keys that are held. */
  direction = 0;

  private touchId: number | null = null;

  /** Listeners for the events of `input`. */
  readonly handlers = {
    'touch-start': this.onTouchStart.bind(this),
    'touch-move': this.onTouchMove.bind(this),
    'touch-end': this.onTouchEnd.bind(this),
    'key-down': this.onKeyDown.bind(this),
    'key-up': this.onKeyUp.bind(this),
  };

  get hasDirection(): boolean {
    return this.directionVer.x !== 0 || this.directionVer.y !== 0;
  }

  /** Ignores a finger that scrolls a list or presses a button. */
  onTouchStart({ touch }: ScreenTouchEvent): void {
    const touched = input.hit(touch);
    if (!touched || !formMgr.gameUINode.isAncestorOf(touched)) this.touchId = touch.id;
  }

  onTouchMove({ touch: { id, x, y, startX, startY } }: ScreenTouchEvent): void {
    if (id === this.touchId) this.collectCommandInput(RUN, dragDirection(x - startX, y - startY));
  }

  onTouchEnd({ touch }: ScreenTouchEvent): void {
    if (touch.id !== this.touchId) return;
    this.touchId = null;
    this.collectCommandInput(IDLE, STILL);
  }

  onKeyDown({ key }: KeyEvent): void {
    this.direction |= DIRECTION_KEYS[key] ?? 0;
    if (this.direction) this.collectCommandInput(RUN, keyDirection(this.direction));
  }

  /** Stops the player even while another key is held. */
  onKeyUp({ key }: KeyEvent): void {
    this.direction &= ~(DIRECTION_KEYS[key] ?? 0);
    this.collectCommandInput(IDLE, keyDirection(this.direction));
  }

  collectCommandInput(type: PLAYER_ANI_TYPE, { x, y }: Point): void {
    this.directionVer = { x: Math.abs(y) > UPRIGHT ? 0 : Math.floor(FULL_INPUT * x), y: Math.floor(FULL_INPUT * y) };
    this.actionType = type;
  }
}
