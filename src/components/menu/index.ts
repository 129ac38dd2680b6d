export { BaseComboBox, type ComboBoxOption } from './BaseComboBox';
export { BaseComboListItem, type ComboBoxLabelInfo, type ComboCallBack } from './BaseComboListItem';
export { BaseMenu, type BaseMenuOption } from './BaseMenu';
export { BaseMenuGrid, type MenuCallBack } from './BaseMenuGrid';
export { SlideMenu, type SlideMenuOption } from './SlideMenu';
export { SlideMenuGrid } from './SlideMenuGrid';
export { SlideSubMenuGrid } from './SlideSubMenuGrid';
