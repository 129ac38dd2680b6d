/** What every screen, cell and menu is built with. */
export { BaseForm } from './BaseForm';
export { BinderForm } from './BinderForm';
export { binder } from './binder';
export { giveBackButtons } from './heldButtons';
export { judgeReply } from './judgeReply';
export { newestRequest } from './newestRequest';
export { setPicture, showRedDot } from './pictures';
export { SkeletonView } from './SkeletonView';
export { fillSlots } from './slots';
export { onTap } from './taps';
