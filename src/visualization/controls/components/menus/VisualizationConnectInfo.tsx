/*
 * Shows the connection in one of two forms: a row that connects, or the connection's name with an
 * action to disconnect. The isConnected flag decides the form, the text and the handler together,
 * so they cannot disagree. The owner has to change that flag after the handler has run.
 */
import { memo } from 'react';
import { View, type ViewProps } from 'react-native';
import { PavTextBodyTwo } from '@/pav/components';
import { neutralScale } from '@/pav/components/scales';
import { layoutVariables } from '@/pav/components/themes';
import { splitProps } from '../../splitProps';
import type { ConnectionProps } from '../../types';
import type { Style, Styles } from '../looks';
import { MenuRow } from './MenuRow';
import { TextAction } from './TextAction';

interface Props extends ConnectionProps, ViewProps {
  icon?: string;
}

/**
 * The main menu uses this list too, to pick the connection's props out of its own. A prop left out
 * of it would be spread on the View instead.
 */
export const connectionPropNames = [
  'isConnected',
  'connectionName',
  'connectText',
  'disconnectText',
  'isConnectDisabled',
  'onConnect',
  'onDisconnect',
] as const;

export const VisualizationConnectInfo = memo(function VisualizationConnectInfo({
  icon = 'connection',
  style,
  ...others
}: Props) {
  const [props, extraProps] = splitProps(others, connectionPropNames);
  const text = visualizationConnectInfoCore.getActionText({ props });
  const act = () => visualizationConnectInfoCore.handleAction({ props });
  const styles = getVisualizationConnectInfoStyles(style);
  // The name is tested with `!!` because a bare empty string inside a View is an error in React
  // Native. Disabling applies to the connect row alone.
  return (
    <View {...extraProps} style={styles.base}>
      {props.isConnected ? (
        <>
          {!!props.connectionName && <PavTextBodyTwo style={styles.name}>{props.connectionName}</PavTextBodyTwo>}
          <TextAction text={text} onPress={act} />
        </>
      ) : (
        <MenuRow icon={icon} text={text} isDisabled={props.isConnectDisabled} onSelect={act} />
      )}
    </View>
  );
});

const visualizationConnectInfoCore = {
  // The defaults stand in for null or undefined; an empty text is kept as given.
  getActionText: ({ props }: { props: ConnectionProps }) =>
    props.isConnected ? (props.disconnectText ?? 'Disconnect') : (props.connectText ?? 'Connect'),
  // With no handler for the current state, a press does nothing.
  handleAction: ({ props }: { props: ConnectionProps }) =>
    (props.isConnected ? props.onDisconnect : props.onConnect)?.(),
};

const { marginM, marginS } = layoutVariables;

const getVisualizationConnectInfoStyles = (style: Style) =>
  ({
    base: style,
    name: { marginHorizontal: marginM, marginTop: marginS, color: neutralScale[8] },
  }) satisfies Styles;
