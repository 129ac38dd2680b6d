/*
 * Lays out the customer service window. `closedNode` and the web view share one section, and
 * ChatVueForm shows `closedNode` only if there is no address to load.
 */
import { FONT, NOTE, panel, section, text } from '../../components/kit';
import { prefab } from '../../engine';
import { ChatVueForm } from './ChatVueForm';
import { chatPicture } from './look';

/**
 * Node and panel have the same size, because dragging the panel moves the whole node.
 */
const SIZE = [620, 600] as const;

export default prefab(ChatVueForm, { size: [1600, 720], widget: 'fill' }, (ui) => [
  ui.node('windowNode', { size: SIZE }, [
    ...panel(ui, { size: SIZE, title: '联系客服', close: 'closeBtn' }, [
      section(ui, { size: [564, 512], at: [0, -14] }, [
        ui.node('closedNode', {}, [
          ui.plain({ sprite: chatPicture('gossip'), at: [-8, 40] }),
          text(ui, '客服暂时不在', { ...NOTE, fontSize: FONT.body, at: [0, -50] }),
        ]),
        ui.webView('webView', { size: [548, 496] }),
      ]),
    ]),
  ]),
]);
