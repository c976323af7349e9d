/*
 * Draws the side menu: the user's ID at the top, the entries in a part that scrolls, and the exit
 * button below them. A press on an entry just reports its ID, and the owner decides where that
 * leads and which entry is selected. The exit button goes through promptLogout, so
 * pageController.logout runs only once the user has confirmed.
 */
import { observer } from 'mobx-react-lite';
import { Image, ScrollView, Text, View } from 'react-native';
import { ThemedButton } from '@/components/platform/buttons/ThemedButton';
import { images, pageController, rootStore, serviceFactory, type SessionStore } from '@/core/zucore';
import { promptLogout } from '@/pages/shared/promptLogout';
import { type SideMenuEntry, SideMenuItem } from './SideMenuItem';

interface Props {
  /**
   * It may hold no session, and the header then shows no user ID.
   */
  sessionStore: SessionStore;
  /**
   * The IDs must differ from each other, as they serve as React keys too.
   */
  listItems: SideMenuEntry[];
  onMenuItemClick: (id: string) => void;
}

/** Who is logged in, where they can go, and the way out. */
export const SideMenu = observer(function SideMenu({ sessionStore, listItems, onMenuItemClick }: Props) {
  const styles = getStyles();
  return (
    <View role="navigation" style={styles.menu}>
      <View style={styles.header}>
        <Image source={images.mokt_bug_white} style={styles.avatar} />
        <Text style={styles.user}>{sessionStore.session?.userId}</Text>
      </View>
      <ScrollView>
        {listItems.map((entry) => (
          <SideMenuItem key={entry.id} {...entry} onPress={({ id }) => onMenuItemClick(id)} />
        ))}
      </ScrollView>
      <View style={styles.exitRow}>
        <ThemedButton
          iconCls="exit-to-app"
          buttonText={serviceFactory.lang.mainMenu.exitApp}
          contextStyles={styles.exitButton}
          onPress={() => promptLogout(() => void pageController.logout())}
        />
      </View>
    </View>
  );
});

function getStyles() {
  const theme = rootStore.themeStore.getSanitizedTheme();
  // One color for both lines that part the scrolling entries from the header and from the exit
  // row.
  const rule = theme.drawerMenuSeparatorLineColor;
  // Fills the exit button and colors its border as well, so that no outline shows.
  const exitBackground = theme.drawerLogoutButtonBackgroundColor;
  // The menu is 280 wide but takes at most 85% of its parent: in one that is 320 wide it gets 272,
  // which leaves 48 beside it.
  return {
    menu: {
      width: 280,
      maxWidth: '85%',
      backgroundColor: theme.drawerBackgroundColor,
      boxShadow: '2px 4px 12px rgba(0,0,0,0.4)',
    },
    header: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 12,
      padding: 15,
      borderBottomWidth: 1,
      borderBottomColor: rule,
    },
    avatar: { width: 50, height: 50 },
    user: { ...theme.fonts.default, flexShrink: 1, color: theme.drawerMenuItemActiveTextColor, fontWeight: 'normal' },
    exitRow: { borderTopWidth: 1, borderTopColor: rule },
    exitButton: {
      buttonType: 'secondary',
      button: {
        justifyContent: 'flex-start',
        backgroundColor: exitBackground,
        borderColor: exitBackground,
        borderRadius: 0,
      },
      buttonText: { color: theme.drawerLogoutButtonTextColor },
      icon: { color: theme.drawerLogoutButtonTextColor, fontSize: 25 },
    },
  } as const;
}
