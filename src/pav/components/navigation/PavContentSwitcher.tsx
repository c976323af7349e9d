/*
 * Shows the content that `contentKey` picks from `contentMap`, or else the fallback. One form
 * mounts everything and switches by style; the other mounts just the chosen content, so a switch
 * discards the state of the one before. Both look for own keys, so a key such as 'constructor'
 * counts as missing.
 */
import { Component, Fragment, type ReactNode } from 'react';
import { View, type ViewProps } from 'react-native';
import type { Styled } from '../base/styling';
import { getExtraProps, type Declared, type WithExtra } from '../utilities';

interface Props extends Styled {
  contentKey: string;
  contentMap: Record<string, ReactNode>;
  fallbackContent?: ReactNode;
  /** Keeps every content mounted, with its state, and hides all but one. */
  useDisplayNone: boolean;
}

export class PavContentSwitcher extends Component<WithExtra<Props, ViewProps>> {
  static defaultProps: Declared<Props> = {
    contentKey: '',
    contentMap: {},
    fallbackContent: undefined,
    style: undefined,
    useDisplayNone: true,
  };

  render() {
    return (
      <View style={[getPavContentSwitcherStyles().base, this.props.style]} {...getExtraProps(this)}>
        {this.getContent()}
      </View>
    );
  }

  getContent() {
    return this.props.useDisplayNone ? this.getUseDisplayNoneContent() : this.getSwitchedContent();
  }

  /**
   * The fallback is mounted here too, and shows only if the key is absent. A key whose content is
   * null is present, so it shows an empty view.
   */
  getUseDisplayNoneContent() {
    const { contentKey, contentMap, fallbackContent } = this.props;
    const { item, itemContainer } = getPavContentSwitcherStyles();
    const shownIf = (isShown: boolean) => ({ ...item, display: isShown ? 'flex' : 'none' }) as const;
    return (
      <View style={itemContainer}>
        {Object.entries(contentMap).map(([key, content]) => (
          <View key={key} style={shownIf(key === contentKey)}>
            {content}
          </View>
        ))}
        <View style={shownIf(!Object.hasOwn(contentMap, contentKey))}>{fallbackContent}</View>
      </View>
    );
  }

  getSwitchedContent() {
    const { contentKey, contentMap, fallbackContent } = this.props;
    // A missing key gives false, and false or null content leads to the fallback below, unlike in
    // the form that hides.
    const content = Object.hasOwn(contentMap, contentKey) && contentMap[contentKey];
    // Without the key, two contents of one type would share their state.
    return content ? <Fragment key={contentKey}>{content}</Fragment> : fallbackContent;
  }
}

const getPavContentSwitcherStyles = () =>
  ({ base: { flex: 1, overflow: 'hidden' }, itemContainer: { flex: 1 }, item: { flex: 1 } }) as const;
