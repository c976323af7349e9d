/*
 * Holds the logic of icons and of a toggle button as plain functions of a context, without any
 * state. The icon functions work out markup and class names from the props, and the toggle reports
 * a wish to its owner, who keeps the active flag.
 */
import type { CoreContext } from '../context';
import { icons } from '../icons/icons';

export type IconSize = 'small' | 'regular' | 'large';

type Icon = CoreContext<{ iconName: string; iconSvg: string; iconSrc: string; size: IconSize }>;

export const pavIconCore = {
  getContentClassMap: (context: Icon) => ({
    'pav-icon__content--large': context.props?.size === 'large',
    'pav-icon__content--minimal': getIsMinimal(context),
    'pav-icon__content--small': context.props?.size === 'small',
  }),
  // Markup given directly wins over a name, and an empty string counts as not given. The
  // own-property check keeps a name such as "constructor" from finding something inherited; an
  // unknown name gives undefined.
  getContentHTML({ props }: Icon) {
    const name = props?.iconName ?? '';
    return props?.iconSvg || (Object.hasOwn(icons, name) ? icons[name] : undefined);
  },
  getIsMinimal,

  // For documents and products that build on this; nothing here calls these.
  getIsSrcImgVisible: ({ props }: Icon) => !!props?.iconSrc && !props.iconName && !props.iconSvg,
  getIsSvgWrapperVisible: ({ props }: Icon) => !!(props?.iconName || props?.iconSvg),
};

/**
 * The marker needs a hyphen on both sides: "a-nav-b" is not minimal, while "nav-b" and a missing
 * name are.
 */
function getIsMinimal({ props }: Icon) {
  return !/-(nav|rad|view)-/.test(props?.iconName ?? '');
}

type ToggleIconButton = CoreContext<{
  isActive: boolean;
  isDisabled: boolean;
  onIsActiveChange: (isActive: boolean) => void;
}>;

export const pavToggleIconButtonCore = {
  // A missing `isActive` counts as inactive, so the first press asks for true.
  handleClick({ props }: ToggleIconButton) {
    if (!props?.isDisabled) props?.onIsActiveChange?.(!props.isActive);
  },

  // For documents and products that build on this; nothing here calls it.
  getClassMap: ({ props }: ToggleIconButton) => ({
    'pav-toggle-icon-button--active': !!props?.isActive,
    'pav-toggle-icon-button--disabled': !!props?.isDisabled,
  }),
};
