/*
 * The look of a tab in the chat window's vertical menu, chosen or not.
 */
import { hangingTab } from '../../components/menu/look';
import { chatPicture } from './look';

export default hangingTab(chatPicture('tab_on'), chatPicture('tab_off'), -9);
