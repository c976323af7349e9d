import type { ReactNode } from 'react';
import { StatusBar, type ViewStyle } from 'react-native';

export { pavScreenOrientation, pavScreenSize } from '../core/screen';

/**
 * The type of a component's `defaultProps`, which is also its list of declared props: each must be named, with its
 * default or with `undefined`. A prop that has a default is required in `Props`; an owner may still leave it out.
 */
export type Declared<Props> = { [Name in keyof Required<Props>]: Props[Name] };

/** What an owner may give to a component: its declared props, and those of the view that gets the others. */
export type WithExtra<Props, Extra> = Props & Omit<Extra, keyof Props>;

/** The props that a component's `defaultProps` does not name. */
export function getExtraProps(component: { props: object }): object {
  const { defaultProps = {} } = component.constructor as { defaultProps?: object };
  return Object.fromEntries(Object.entries(component.props).filter(([name]) => !Object.hasOwn(defaultProps, name)));
}

/** Content that is a function is made only when it is shown. */
export const showIf = (condition: unknown) => (content: ReactNode | (() => ReactNode)) => {
  if (!condition) return null;
  return typeof content === 'function' ? content() : content;
};

export const hideIf = (condition: unknown) => showIf(!condition);

export const includeIf =
  (condition: unknown) =>
  <const Style extends object>(style: Style): Partial<Style> =>
    condition ? style : {};

/** A shadow like that of Android's elevation. Browsers draw it too. */
export const getIOSElevation = (level: number) =>
  ({
    shadowColor: '#000',
    shadowOffset: { width: 0, height: level / 2 },
    shadowOpacity: 0.25,
    shadowRadius: level,
  }) satisfies ViewStyle;

/** @public */
export const pavStatusBarHeight = StatusBar.currentHeight ?? 0;
