/*
 * Lays out the tip of a gem: a shared head, then a body with the description, the passive skill
 * and the sources. The skill section is bound as `gemSkillNode`, so GemTips can hide it as one
 * piece for a gem without a skill.
 */
import { COLOR, HEADING, label, row, text } from '../../components/kit';
import { prefab } from '../../engine';
import { GemTips } from './GemTips';
import { body, captioned, EDGE_X, head, sentences, sources, TIP, titled } from './look';

export default prefab(GemTips, TIP, (ui) => [
  ...head(ui),
  body(ui, [
    titled(ui, '功能描述', [sentences(ui, 'propDescLabel')]),
    titled(
      ui,
      '技能效果',
      [
        row(ui, { anchor: [0, 0.5], at: [-EDGE_X, 0] }, [
          label(ui, 'gemSkillNameLabel', { ...HEADING, color: COLOR.chilliDark, maxWidth: 300 }),
          text(ui, '【被动技能】'),
        ]),
        sentences(ui, 'gemSkillDescLabel'),
        captioned(ui, '专属武器：', 'gemGunDescLabel', [-EDGE_X, 0], 400),
      ],
      { bind: 'gemSkillNode' },
    ),
    sources(ui),
  ]),
]);
