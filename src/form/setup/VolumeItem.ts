import { BinderForm, binder, listen } from '../../components/base';
import { AudioMgr } from '../../core/AudioMgr';
import { VOLUME_TYPE } from '../../define/client';
import { type Label, type Node, type NodeTouchEvent, type ProgressBar, register } from '../../engine';

/** The way of the handle is this much shorter than the track, so that the handle never leaves the bar. */
const HANDLE_WIDTH = 20;
/** Volume (0 to 1) after the player has switched a muted sound on again. */
const MIDDLE = 0.5;

/** A slider for the volume of music or sounds, with a tick box that mutes it. */
export class VolumeItem extends BinderForm {
  nameLabel!: Label;
  valueLabel!: Label;
  volumeProgressBar!: ProgressBar;
  /** The area where the handle moves; x = 0 is its left end. */
  trackNode!: Node;
  handleNode!: Node;
  tickBoxNode!: Node;
  tickNode!: Node;

  volume = 1;
  volumeType = VOLUME_TYPE.MUSIC;

  private get travel(): number {
    return this.trackNode.width - HANDLE_WIDTH;
  }

  bindComponent(): void {
    binder.bindComponent(this);
  }

  override onEnable(): void {
    listen(this, { 'touch-move': this.onMoveHandle }, this.handleNode);
    listen(this, { 'touch-start': this.onTouchTickBox }, this.tickBoxNode);
  }

  updateItem(volumeType: VOLUME_TYPE): void {
    this.initVolumeItem(volumeType);
  }

  initVolumeItem(volumeType: VOLUME_TYPE): void {
    const { musicVolume, soundVolume } = AudioMgr.instance();
    const isMusic = volumeType === VOLUME_TYPE.MUSIC;
    this.volumeType = volumeType;
    this.nameLabel.text = isMusic ? '音乐' : '音效';
    this.show(isMusic ? musicVolume : soundVolume);
  }

  private show(volume: number): void {
    this.volume = volume;
    this.volumeProgressBar.progress = volume;
    this.valueLabel.text = Math.round(100 * volume);
    this.tickNode.active = volume !== 0;
    this.handleNode.x = volume * this.travel;
  }

  private onMoveHandle({ touch }: NodeTouchEvent): void {
    const { travel } = this;
    const x = Math.min(travel, Math.max(0, this.trackNode.toLocal(touch).x));
    // Rounds down to whole percents. 1e-6 is added because 0.29 * 100 gives a little less than 29.
    this.change(Math.floor((x / travel) * 100 + 1e-6) / 100);
    this.handleNode.x = x;
  }

  private onTouchTickBox(): void {
    this.change(this.tickNode.active ? 0 : MIDDLE);
  }

  private change(volume: number): void {
    this.show(volume);
    const audioMgr = AudioMgr.instance();
    if (this.volumeType === VOLUME_TYPE.SOUND) audioMgr.soundVolume = volume;
    else {
      audioMgr.musicVolume = volume;
      audioMgr.palyMusic();
    }
  }
}
register('VolumeItem', VolumeItem);
