import { observer } from 'mobx-react-lite';
import { type ReactNode, useState } from 'react';
import { Text, View } from 'react-native';
import { ThemedButton, type ThemedButtonProps } from '@/components/platform/buttons/ThemedButton';
import { constants, rootStore, type UiStore } from '@/core/zucore';
import { getHeaderStyles, type HeaderContextStyles } from './getHeaderStyles';

interface Props {
  title?: string;
  /** The UI object whose page title is shown when there is no `title`. */
  uiObjectId?: string;
  uiStore?: UiStore;
  headerLeftElement?: ReactNode;
  headerLeftProps?: ThemedButtonProps;
  headerRightElement?: ReactNode;
  headerRightProps?: ThemedButtonProps;
  contextStyles?: HeaderContextStyles;
}

/** The bar at the top of a page. Each side takes a ready element, or the properties of a button. */
export const PageHeader = observer(function PageHeader({
  title,
  uiObjectId,
  uiStore = rootStore.uiStore,
  headerLeftElement,
  headerLeftProps,
  headerRightElement,
  headerRightProps,
  contextStyles,
}: Props) {
  const [leftWidth, setLeftWidth] = useState(0);
  const theme = rootStore.themeStore.getSanitizedTheme();
  const styles = getHeaderStyles(contextStyles);
  const renderButton = (props?: ThemedButtonProps) =>
    props && <ThemedButton contextStyles={styles.drawerButton} {...props} />;
  const right = headerRightElement ?? renderButton(headerRightProps);
  const hasTitle = Boolean(title || uiObjectId);

  return (
    <View style={[styles.boxContainer, styles.appHeader.headerStyle]}>
      <View
        style={hasTitle ? styles.leftBox : { flexGrow: 1, alignItems: 'flex-start' }}
        onLayout={({ nativeEvent }) => setLeftWidth(nativeEvent.layout.width)}
      >
        {headerLeftElement ?? renderButton(headerLeftProps)}
      </View>
      {hasTitle && (
        <View style={[styles.centerBox, !right && { marginRight: leftWidth }]}>
          <Text
            role="heading"
            numberOfLines={2}
            style={[
              theme.fonts.navigationBarHeader,
              { textAlign: 'center', lineHeight: theme.navigationBarLineHeight },
            ]}
          >
            {title || (uiObjectId && uiStore.getValueForUIObject(uiObjectId, constants.ui.DIALOG_PAGE_TITLE))}
          </Text>
        </View>
      )}
      <View style={styles.rightBox}>{right}</View>
    </View>
  );
});
