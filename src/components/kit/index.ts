export { Button, type ButtonProps } from './Button';
export { ButtonBase, type ButtonBaseProps } from './ButtonBase';
export { Icon, type IconProps } from './Icon';
export { MenuItem, type MenuItemProps } from './MenuItem';
export { SlideDrawer, type SlideDrawerHandle } from './SlideDrawer';
export { Switch, type SwitchProps } from './Switch';
export { TextField, type TextFieldHandle, type TextFieldProps } from './TextField';
export { TextLabel, type TextLabelProps } from './TextLabel';
