import { formMgr } from '../../core/formMgr';
import { PLAYER_ANI_TYPE } from '../../define';
import { input, type KeyEvent, type Point, type ScreenTouchEvent, type TouchPoint, view } from '../../engine';
import { DIRECTION_KEYS, dragDirection, keyDirection, STILL } from './directions';
import { FULL_INPUT } from './movement';
import { hasGoneFar } from './parts';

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

  /** Fingers on the town. Those that press a button or scroll a list are not among them. */
  private readonly fingers = new Set<TouchPoint>();
  /** The finger that steers. Others may rest or tap meanwhile. */
  private leader: TouchPoint | null = null;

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

  onTouchStart({ touch }: ScreenTouchEvent): void {
    if (!isTakenByScreen(touch)) this.fingers.add(touch);
  }

  /** A finger that only taps slips a little, and must not make the player run. */
  onTouchMove({ touch }: ScreenTouchEvent): void {
    if (this.fingers.has(touch) && hasGoneFar(touch)) this.leader ??= touch;
    if (touch === this.leader) this.follow(touch);
  }

  /** When the steering finger lifts, another one that drags takes over, or else the held keys. */
  onTouchEnd({ touch }: ScreenTouchEvent): void {
    this.fingers.delete(touch);
    if (touch !== this.leader) return;
    this.leader = [...this.fingers].find(hasGoneFar) ?? null;
    if (this.leader) this.follow(this.leader);
    else this.collectCommandInput(this.direction ? RUN : IDLE, keyDirection(this.direction));
  }

  onKeyDown({ key }: KeyEvent): void {
    this.direction |= DIRECTION_KEYS[key] ?? 0;
    if (this.direction) this.collectCommandInput(RUN, keyDirection(this.direction));
  }

  /** Stops the player even while another key is held, but not while a finger steers. */
  onKeyUp({ key }: KeyEvent): void {
    this.direction &= ~(DIRECTION_KEYS[key] ?? 0);
    if (this.leader) this.follow(this.leader);
    else this.collectCommandInput(IDLE, keyDirection(this.direction));
  }

  private follow({ x, y, startX, startY }: TouchPoint): void {
    this.collectCommandInput(RUN, dragDirection(x - startX, y - startY));
  }

  collectCommandInput(type: PLAYER_ANI_TYPE, { x, y }: Point): void {
    this.directionVer = { x: Math.abs(y) > UPRIGHT ? 0 : Math.floor(FULL_INPUT * x), y: Math.floor(FULL_INPUT * y) };
    this.actionType = type;
  }
}

/** Whether a touch there belongs to a screen, not to the town behind. */
function isTakenByScreen(point: Point): boolean {
  const touched = input.hit(point);
  return touched !== null && formMgr.gameUINode.isAncestorOf(touched);
}

export const isTownCovered = (): boolean => isTakenByScreen({ x: view.width / 2, y: view.height / 2 });
