/*
 * Makes the text components of the kit, which differ in size and weight alone, from one factory
 * that runs once for each when the module loads.
 */
import { Text, type TextProps, type TextStyle } from 'react-native';
import { fontFamily } from '@/device/fontFamily';

/**
 * Must stay above the calls below: textStyle is hoisted, but it reads this constant as soon as it
 * is called.
 */
export const roboto = fontFamily.withFallback('Roboto');

export const PavTextBodyOne = textStyle(16, '400');
export const PavTextBodyTwo = textStyle(16, '500');
export const PavTextSubheader = textStyle(18, '400');
export const PavTextTitle = textStyle(20, '500');
export const PavTextHeadline = textStyle(24, '400');
export const PavTextDisplayOne = textStyle(32, '400');
export const PavTextDisplayTwo = textStyle(40, '400');
export const PavTextDisplayThree = textStyle(48, '400');

function textStyle(fontSize: number, fontWeight: TextStyle['fontWeight']) {
  const base = { fontFamily: roboto, fontSize, fontWeight };
  return function PavText({ style, ...props }: TextProps = {}) {
    // The caller's style comes last and so wins over the base.
    return <Text {...props} style={[base, style]} />;
  };
}
