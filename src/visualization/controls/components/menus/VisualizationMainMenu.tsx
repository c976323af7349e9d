/*
 * Puts together the main menu from one flat set of props: user, connection, tools, custom
 * commands, models, settings and help, in that order. The props are first split by name into
 * groups, each of which feeds its own section, and what is left goes to VisualizationMenu. Choices
 * call the handlers given, and the hide flags drop a section along with its divider.
 */
import { memo, useEffect, useRef, type ReactNode } from 'react';
import { ScrollView, View, type ViewProps } from 'react-native';
import { PavIconButton, PavTextTitle } from '@/pav/components';
import { neutralScale } from '@/pav/components/scales';
import { layoutVariables } from '@/pav/components/themes';
import { splitProps } from '../../splitProps';
import { entriesOf, toolPropNames, tools, type ToolProps } from '../../tools';
import type { MainMenuContent } from '../../types';
import { white, type Style, type Styles } from '../looks';
import { MenuRow } from './MenuRow';
import { connectionPropNames, VisualizationConnectInfo } from './VisualizationConnectInfo';
import { VisualizationMenu } from './VisualizationMenu';
import { VisualizationMenuDivider } from './VisualizationMenuDivider';
import { userPropNames, VisualizationUserInfo } from './VisualizationUserInfo';

/**
 * The handlers for models and settings stand apart from MainMenuContent, unlike onHelp, which
 * comes with the content.
 */
interface Props extends ViewProps, ToolProps, MainMenuContent {
  isOpen?: boolean;
  isScreenWide?: boolean;
  titleText?: ReactNode;
  onClose?: () => void;
  onModels?: () => void;
  onSettings?: () => void;
}

/**
 * Decides which props count as content. It includes the names of the user and connection sections,
 * so that these can be picked out again later. A new content prop must be added here as well, or
 * it would pass on to VisualizationMenu and its section would never see it.
 */
export const mainMenuContentNames = [
  ...userPropNames,
  ...connectionPropNames,
  'hideUserInfo',
  'hideConnectInfo',
  'customCommands',
  'hideModelsMenu',
  'fileDividerText',
  'modelsText',
  'isModelDisabled',
  'settingsText',
  'isSettingsDisabled',
  'helpText',
  'onHelp',
] as const;

/** Every command of the viewer. It stays open after a choice, until its owner closes it. */
export const VisualizationMainMenu = memo(function VisualizationMainMenu({
  isOpen,
  isScreenWide,
  titleText,
  onClose,
  onModels,
  onSettings,
  style,
  ...others
}: Props) {
  // The order matters: tools go first, content comes out of the remainder, and user and connection
  // come out of content. The last two splits drop their remainder, because the other fields are
  // read from `content` directly.
  const [toolProps, besideTools] = splitProps(others, toolPropNames);
  const [content, extraProps] = splitProps(besideTools, mainMenuContentNames);
  const [user] = splitProps(content, userPropNames);
  const [connection] = splitProps(content, connectionPropNames);

  const list = useRef<ScrollView>(null);
  // Brings the list back to its top at each opening, without a visible scroll, so that an earlier
  // position does not linger. Closing runs the effect too but leaves the list alone, so it does
  // not jump while the menu goes away.
  useEffect(() => {
    if (isOpen) list.current?.scrollTo({ y: 0, animated: false });
  }, [isOpen]);

  const styles = getVisualizationMainMenuStyles(style);
  // Tool rows are keyed by icon, which has to be unique among them. A custom command uses its id,
  // or its place in the list when it has none; such rows can mix up their state if the order
  // changes.
  return (
    <VisualizationMenu
      {...extraProps}
      isOpen={isOpen}
      isScreenWide={isScreenWide}
      onIsOpenChange={onClose}
      style={styles.base}
    >
      <View style={styles.header}>
        <PavIconButton aria-label="Close menu" iconName="hamburger" onPress={onClose} />
        <PavTextTitle style={styles.title}>{titleText}</PavTextTitle>
      </View>
      <ScrollView ref={list}>
        {!content.hideUserInfo && (
          <>
            <VisualizationUserInfo {...user} />
            <VisualizationMenuDivider />
          </>
        )}
        {!content.hideConnectInfo && (
          <>
            <VisualizationConnectInfo {...connection} />
            <VisualizationMenuDivider />
          </>
        )}
        {entriesOf(tools, toolProps).map((entry) => (
          <MenuRow key={entry.icon} iconFill={entry.icon === 'isolate' ? white : undefined} {...entry} />
        ))}
        {content.customCommands?.map(({ id, icon = '', text, isDisabled, isSelected, onSelect }, place) => (
          <MenuRow
            key={id ?? place}
            icon={icon}
            text={text}
            isDisabled={isDisabled}
            isSelected={isSelected}
            onSelect={onSelect}
          />
        ))}
        {!content.hideModelsMenu && (
          <>
            <VisualizationMenuDivider text={content.fileDividerText} />
            <MenuRow icon="model" text={content.modelsText} isDisabled={content.isModelDisabled} onSelect={onModels} />
          </>
        )}
        <VisualizationMenuDivider />
        <MenuRow
          icon="gear"
          text={content.settingsText}
          isDisabled={content.isSettingsDisabled}
          onSelect={onSettings}
        />
        <MenuRow icon="help" text={content.helpText} onSelect={content.onHelp} />
      </ScrollView>
    </VisualizationMenu>
  );
});

const { heightEntity, marginS } = layoutVariables;

/**
 * The header has a minimum height and not a fixed one, so a titleText that is taller than one
 * line, or a node of its own, can stretch it.
 */
const getVisualizationMainMenuStyles = (style: Style) =>
  ({
    base: style,
    header: {
      flexDirection: 'row',
      alignItems: 'center',
      minHeight: heightEntity,
      paddingHorizontal: marginS,
      borderBottomWidth: 1,
      borderColor: neutralScale[2],
    },
    title: { flex: 1, marginLeft: 24 },
  }) satisfies Styles;
