/*
 * Fills the tip of a gem from the prop table and the skill texts. `showHead` runs first, since its
 * row supplies the id for both the skill and the sources.
 */
import type { ItemRecord } from '../../data/items';
import { type Label, type Node, register } from '../../engine';
import { PropPanel } from './PropPanel';
import { gemSkill } from './tipTexts';

export class GemTips extends PropPanel {
  propDescLabel!: Label;
  gemSkillNode!: Node;
  gemGunDescLabel!: Label;
  gemSkillNameLabel!: Label;
  gemSkillDescLabel!: Label;

  async updateData(prop: ItemRecord): Promise<void> {
    const info = this.showHead(prop);
    if (!info) return;
    this.propDescLabel.text = info.propDesc;
    const skill = gemSkill(info.propID);
    this.gemSkillNode.active = skill !== null;
    // Without a skill these three texts become undefined, inside a section that was just hidden.
    this.gemGunDescLabel.text = skill?.weapon;
    this.gemSkillNameLabel.text = skill?.name;
    this.gemSkillDescLabel.text = skill?.text;
    await this.showSources(info);
  }
}
register('GemTips', GemTips);
