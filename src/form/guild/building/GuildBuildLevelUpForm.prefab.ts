/*
 * Lays out the donation popup: the shared count picker with a bar whose inner label takes the text
 * that showProgress writes.
 */
import { IN_BAR, POPUP, progressBar, text } from '../../../components/kit';
import { prefab } from '../../../engine';
import { countPicker } from '../../tips/item/dialogLook';
import { GuildBuildLevelUpForm } from './GuildBuildLevelUpForm';

export default prefab(GuildBuildLevelUpForm, POPUP, (ui) =>
  countPicker(ui, {
    scene: 'hoist',
    isTyped: false,
    terms: [progressBar(ui, 'levelBar', { width: 380 }, [text(ui, '', IN_BAR)])],
  }),
);
