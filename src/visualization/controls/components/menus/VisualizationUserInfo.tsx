/*
 * Shows the user's name and e-mail above one action that signs in or out. `isSignedIn` picks both
 * the action's text and its handler, so the two agree. The remaining properties go to the outer
 * view.
 */
import { memo } from 'react';
import { View, type ViewProps } from 'react-native';
import { PavTextBodyOne, PavTextBodyTwo } from '@/pav/components';
import { layoutVariables } from '@/pav/components/themes';
import { splitProps } from '../../splitProps';
import type { UserProps } from '../../types';
import type { Style, Styles } from '../looks';
import { TextAction } from './TextAction';

/**
 * Lists the properties that belong to the user block. A name left out here would land in
 * `extraProps` and be spread on the View.
 */
export const userPropNames = [
  'isSignedIn',
  'userName',
  'userEmail',
  'signInText',
  'signOutText',
  'onSignIn',
  'onSignOut',
] as const;

export const VisualizationUserInfo = memo(function VisualizationUserInfo({ style, ...others }: UserProps & ViewProps) {
  const [props, extraProps] = splitProps(others, userPropNames);
  const styles = getVisualizationUserInfoStyles(style);
  return (
    <View {...extraProps} style={styles.base}>
      <PavTextBodyTwo style={styles.line}>{props.userName}</PavTextBodyTwo>
      <PavTextBodyOne style={styles.line}>{props.userEmail}</PavTextBodyOne>
      <TextAction
        text={visualizationUserInfoCore.getActionText({ props })}
        onPress={() => visualizationUserInfoCore.handleAction({ props })}
      />
    </View>
  );
});

const visualizationUserInfoCore = {
  // A default replaces only a null or undefined text; an empty one is kept.
  getActionText: ({ props }: { props: UserProps }) =>
    props.isSignedIn ? (props.signOutText ?? 'Sign Out') : (props.signInText ?? 'Sign In'),
  // Without a handler for the current state, a press does nothing.
  handleAction: ({ props }: { props: UserProps }) => (props.isSignedIn ? props.onSignOut : props.onSignIn)?.(),
};

const { marginM } = layoutVariables;

const getVisualizationUserInfoStyles = (style: Style) =>
  ({
    base: [{ paddingTop: marginM }, style],
    line: { marginHorizontal: marginM, fontSize: 14 },
  }) satisfies Styles;
