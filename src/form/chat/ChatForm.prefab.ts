/*
 * Lays out the chat window as a drawer at the left, with its tabs hanging outside the right edge.
 * The node names are those of the fields in ChatForm, which finds its parts by them. Several parts
 * share one place, and ChatForm's `updateSelectMenu` decides which of them is seen: the four
 * message lists and the award list, and in the header the loudspeaker bar for the hall or the
 * partner bar for private chat. On the other tabs the title stands there alone.
 */
import {
  button,
  COLOR,
  closeButton,
  editBox,
  FONT,
  HEADING,
  label,
  NOTE,
  POPUP,
  panel,
  picture,
  row,
  section,
  stage,
  text,
  veil,
} from '../../components/kit';
import { quiet } from '../../components/list';
import { BaseMenu } from '../../components/menu';
import { prefab } from '../../engine';
import { ChatForm } from './ChatForm';
import { chatPicture, quietPlace } from './look';

/**
 * All five lists have this size, so switching tabs moves nothing. ChatLog takes 10 off each side
 * for its bubbles: 624 - 20 = 604, the width for which the ChatTalkItem prefab is drawn.
 */
const LIST = { size: [624, 472] } as const;
const BAR = { size: [200, 86], light: true } as const;

// The ground is only slightly dark, so that the town stays visible.
export default prefab(ChatForm, { ...POPUP, ground: veil(picture('mask'), 115) }, (ui) => [
  ui.node('drawerNode', { size: [688, 704], widget: { left: 6 } }, [
    ...panel(ui, { size: [688, 704] }, [
      stage(ui, { size: [632, 108], color: '#4A8034', focus: [-104, -50], at: [0, 272] }, [
        ui.plain({ sprite: chatPicture('gossip'), at: [-114, 0] }),
        text(ui, '灶城闲话', { fontSize: 34, bold: true, color: COLOR.enamel, at: [204, 0] }),
        ui.node('loudspeakerBgNode', { at: [204, 0] }, [
          section(ui, BAR),
          ui.node('loudspeakerNode', { at: [-56, 0] }),
          button(ui, 'loudspeakerBtn', { text: '购买', kind: 'secondary', look: 's', at: [39, 0] }),
        ]),
        ui.node('singleNode', { at: [204, 0] }, [
          section(ui, BAR),
          row(ui, { at: [0, 22] }, [
            text(ui, '私聊', NOTE),
            label(ui, 'singleRoleUinLabel', { ...HEADING, fontSize: FONT.note, maxWidth: 136 }),
          ]),
          button(ui, 'selectRoleBtn', { text: '选择玩家', kind: 'secondary', look: 's', width: 150, at: [0, -16] }),
        ]),
      ]),
      section(ui, { size: [632, 484], at: [0, -28] }, [
        quietPlace(ui, 'emptyNode', 'emptyLabel'),
        ui.scrollView('hallScrollViewNode', LIST),
        ui.scrollView('guildScrollViewNode', LIST),
        ui.scrollView('teamScrollViewNode', LIST),
        ui.scrollView('singleScrollViewNode', LIST),
        ui.scrollList('awardScrollViewNode', { ...LIST, with: [quiet('ledger', '', '得到的东西都记在这里')] }),
      ]),
      button(ui, 'startRecordAudioNode', { kind: 'disabled', width: 56, at: [-286, -301] }, [
        ui.plain({ sprite: chatPicture('microphone'), at: [0, 2] }),
      ]),
      editBox(ui, 'inputText', { width: 422, placeholder: '说点什么…', at: [-37, -301] }),
      button(ui, 'sendBtn', { text: '发送', width: 130, at: [249, -301] }),
    ]),
    ui.node('baseMenuNode', { at: [401, 290], anchor: [0.5, 1], with: [BaseMenu] }),
    closeButton(ui, 'hideViewBtn', [338, 326]),
  ]),
]);
