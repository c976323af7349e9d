/*
 * Draws the view names as a compact list and passes the chosen one to the owner. It keeps no
 * selection itself: the marked row comes from `currentViewName`, so the mark moves once the owner
 * hands the new name back. The same accessor serves as id and as text, so what a row shows is also
 * what is reported.
 */
import { Component } from 'react';
import { View } from 'react-native';
import { pavMasterCore } from '../../core/logic/navigation';
import { PavList } from '../lists/PavList';
import type { StyleContext, Styled } from '../base/styling';
import { layoutVariables, themeNamed } from '../themes';
import type { Declared } from '../utilities';

interface Props extends Styled {
  className?: string;
  currentViewName?: string;
  isScreenWide?: boolean;
  onCurrentViewNameChange?: (viewName: string) => void;
  viewNames: readonly string[];
}

/** The list of view names. It is handed all the props of its container, so it puts none of them on its view. */
export class PavMaster extends Component<Props> {
  static defaultProps: Declared<Props> = {
    className: undefined,
    currentViewName: undefined,
    isScreenWide: undefined,
    onCurrentViewNameChange: undefined,
    style: undefined,
    viewNames: [],
  };

  readonly core = pavMasterCore;

  render() {
    const { currentViewName, onCurrentViewNameChange, style } = this.props;
    return (
      <View style={[getPavMasterStyles(this).base, style]}>
        <PavList
          displayMode="compact"
          idAccessor={this.core.getIdAccessor()}
          items={this.core.getItems(this)}
          onSelectedIdChange={onCurrentViewNameChange}
          primaryTextAccessor={this.core.getIdAccessor()}
          rowHeight={layoutVariables.heightEntity}
          selectedId={currentViewName}
        />
      </View>
    );
  }
}

/**
 * On a wide screen the master is a fixed column, 240 across with a line at its right edge, which
 * leaves the rest to the detail; otherwise it fills its parent.
 */
function getPavMasterStyles({ props, themeName }: StyleContext<Props> = {}) {
  const column = { flexBasis: 240, width: 240, borderRightWidth: 1, borderColor: themeNamed(themeName).borderColor };
  return { base: props?.isScreenWide ? column : { flex: 1 } };
}
