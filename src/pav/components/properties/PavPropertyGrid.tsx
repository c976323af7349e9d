/*
 * Stacks its children in a full-width inner view, within an outer view that stretches across its
 * parent and takes the extra props.
 */
import { PureComponent, type ReactNode } from 'react';
import { View, type ViewProps } from 'react-native';
import { getExtraProps, type Declared, type WithExtra } from '../utilities';

interface Props {
  children?: ReactNode;
}

/** Holds property rows, one below the other. */
export class PavPropertyGrid extends PureComponent<WithExtra<Props, ViewProps>> {
  /**
   * Naming `children` keeps them out of what getExtraProps returns.
   */
  static defaultProps: Declared<Props> = { children: undefined };

  render() {
    const styles = getPavPropertyGridStyles();
    return (
      <View {...getExtraProps(this)} style={styles.base}>
        <View style={styles.table}>{this.props.children}</View>
      </View>
    );
  }
}

const getPavPropertyGridStyles = () => ({ base: { alignSelf: 'stretch' }, table: { width: '100%' } }) as const;
