/*
 * Builds the plain components from React Native's own. Most are passed on as they are; a label
 * gets a box only if there is a style for one.
 */
import { Fragment } from 'react';
import { Platform, Pressable, Text, View } from 'react-native';
import type { Plain } from './types';

export const plain: Plain = {
  View,
  Text,
  Box: View,
  Label: ({ containerStyle, ...text }) =>
    containerStyle ? (
      <View style={containerStyle}>
        <Text {...text} />
      </View>
    ) : (
      <Text {...text} />
    ),
  // `item` is taken out so that it does not reach the native component. The handlers check
  // `isInert` themselves, as nothing here is marked disabled.
  Pressable: ({ item: _item, isInert, holdsFields, onPress, onLongPress, style, pressedStyle, top, ...props }) => (
    <Pressable
      {...props}
      accessible={!holdsFields || Platform.OS !== 'ios'}
      tabIndex={isInert ? -1 : 0}
      onPress={() => isInert || onPress()}
      onLongPress={onLongPress && (() => isInert || onLongPress())}
      style={({ pressed }) => [style, pressed && !isInert && pressedStyle, top !== undefined && { top }]}
    />
  ),
  Cell: Fragment,
  stack: {},
};
