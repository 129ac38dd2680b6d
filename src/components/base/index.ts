/** What every screen, cell and menu is built with. */

export { binder, bindPart } from '../../core/binder';
export { newestRequest, showAnew, showRecord } from '../../core/pending';
export { BaseForm } from './BaseForm';
export { BinderForm } from './BinderForm';
export { eachDay, follow } from './follow';
export { listen } from './listen';
export { loadFor } from './ownership';
export { PanelHost } from './PanelHost';
export { setDotted, setPicture, showRedDot } from './pictures';
export { loadPrefab, makePart, prefabPathOf } from './prefabs';
export { SkeletonView } from './SkeletonView';
export { hide, setShown, show } from './shown';
export { fillSlots } from './slots';
export { TemplateForm } from './TemplateForm';
export { isDoubleTap, onTap, playTap } from './taps';
