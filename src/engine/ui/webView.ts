import { Component } from '../core/component';
import { register } from '../core/registry';

/** A foreign page, or a film when the address ends in ".mp4", over the node's box. */
export class WebView extends Component {
  url = '';
}

register('WebView', WebView);
