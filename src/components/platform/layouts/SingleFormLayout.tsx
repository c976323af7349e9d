/*
 * Gives one form element all the room that its parent offers.
 */
import { View } from 'react-native';
import type { SingleLayoutProps } from '@/quarl/platform/LayoutComponents';

export function SingleFormLayout({ formElement }: SingleLayoutProps) {
  return <View style={{ flex: 1 }}>{formElement}</View>;
}
