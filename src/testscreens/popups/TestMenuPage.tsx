/*
 * Shows one popup menu under ten settings of direction, length, overlay and full screen. A local
 * component builds the trigger and the numbered items for each, and passes the settings it does
 * not use itself on to the popup. Another setting can thus be tried with one more line on the
 * page. What gets pressed is only logged.
 */
import type { ComponentProps } from 'react';
import { Text, View, type ViewStyle } from 'react-native';
import { ThemedButton, type ThemedButtonProps } from '@/components/platform/buttons/ThemedButton';
import { ContextMenuItem } from '@/components/platform/popups/ContextMenuItem';
import { PopupContextMenu } from '@/components/platform/popups/PopupContextMenu';
import { Log } from '@/sdk';
import { Section } from '@/testscreens/shared/parts';
import { TallPage } from './TallPage';

export function TestMenuPage() {
  return (
    <TallPage title="Simple Test MENU Page">
      <Menu title="MENU - Displays Below" onPressTrigger={(button) => Log.debug('CUSTOM BUTTON PRESS: ', button)} />
      <Menu
        title="MENU - Displays to Right (Shifts Up)"
        direction="row"
        itemCount={12}
        onMenuItemPress={(item) => Log.debug('CUSTOM MENU ITEM PRESS: ', item)}
      />
      <Menu title="MENU - Displays to Left (Shifts Up)" direction="row-reverse" itemCount={12} />
      <Menu title="MENU - Without Overlay" isTransparent />
      <Menu title="MENU - Scrolling" itemCount={32} />
      <Menu title="MENU - Full Screen with scroll" isFullScreen itemCount={32} />
      <Menu title="MENU - Full Screen without scroll" isFullScreen itemCount={8} />
      <Menu title="MENU - Full Screen with restrictions" isFullScreen fullScreenRatio={0.8} itemCount={8} />
      <Menu title="MENU - Displays Above/Below (Shifted Left)" direction="row-reverse" itemCount={8} />
      <Menu title="MENU - Displays Above/Below" direction="row" itemCount={12} />
    </TallPage>
  );
}

/**
 * Takes in the popup's own props, so a setting of the popup can be given straight to a menu on the
 * page.
 */
interface MenuProps extends ComponentProps<typeof PopupContextMenu> {
  title: string;
  /** Of the line that the trigger stands in. Without one the trigger is as wide as its section. */
  direction?: ViewStyle['flexDirection'];
  itemCount?: number;
  onPressTrigger?: ThemedButtonProps['onPress'];
}

function Menu({ title, direction, itemCount = 3, onPressTrigger, ...menu }: MenuProps) {
  // Counts from 1: the default of three items gives 1, 2 and 3.
  const numbers = Array.from({ length: itemCount }, (_, index) => index + 1);
  const trigger = <ThemedButton iconCls="menu" onPress={onPressTrigger} />;
  // The order of the props matters. `isTransparent` stands before the spread and is only a
  // default, which the menu without overlay overrides, while the trigger stands after it and
  // cannot be replaced. With "row" the trigger sits at the left end of its line and with
  // "row-reverse" at the right end, which moves the place the menu opens from. Items with odd
  // numbers carry an icon and those with even numbers none, so both kinds can be compared in one
  // menu.
  return (
    <Section title={title}>
      <View style={{ flexDirection: direction }}>
        <PopupContextMenu isTransparent={false} {...menu} TriggerComponent={trigger}>
          {menu.isFullScreen && <Text style={closingText}>Click Me To Close</Text>}
          {numbers.map((number) => (
            <ContextMenuItem
              key={number}
              text={`Menu item text ${number}`}
              iconName={number % 2 === 1 ? 'amazon' : undefined}
              onPress={(item) => Log.debug('CUSTOM ITEM PRESS: ', number, ' DATA: ', item)}
            />
          ))}
        </PopupContextMenu>
      </View>
    </Section>
  );
}

/**
 * Read only when a menu renders, after the module has loaded, so it may stand below its use.
 */
const closingText = { color: 'black', fontSize: 16, padding: 16 };
