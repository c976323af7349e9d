/*
 * Draws a thin upright bar in the theme's colour, with the role of a separator.
 */
import { observer } from 'mobx-react-lite';
import { View } from 'react-native';
import { getActionToolStyles } from './getActionToolStyles';

export const ActionSeparator = observer(function ActionSeparator() {
  return <View role="separator" style={getActionToolStyles().actionSeparator} />;
});
