/*
 * Draws a footer with one button for each tab that was given an action id, and reports that id
 * when the button is pressed. It keeps no state and marks no tab as current.
 */
import { observer } from 'mobx-react-lite';
import { Image, Pressable, StyleSheet, Text, View } from 'react-native';
import { briefcaseStyles } from '@/core/theme/briefcaseStyles';
import { serviceFactory } from '@/core/zucore';
import { rukPictures } from '@/pages/ruk/shared/rukPictures';

/**
 * The order here is the order on the screen. Each name is also a key of rukPictures and of the tab
 * texts, so a new tab needs an entry in both.
 */
const tabs = ['search', 'scan', 'documents', 'tags', 'favorites'] as const;

/** The action of each tab that is to be shown. */
export type TabActionIds = { [Tab in (typeof tabs)[number] as `${Tab}Id`]?: string | null };

export const TabbedFooter = observer(function TabbedFooter(
  props: TabActionIds & { onAction?: (tab: { actionId: string }) => unknown },
) {
  return (
    <View style={briefcaseStyles().tabbedFooter}>
      {tabs.map((tab) => {
        // For "search" this reads searchId. A missing, null or empty id leaves the tab out, and
        // the others share its width through flex: 1.
        const actionId = props[`${tab}Id`];
        return actionId ? (
          <Pressable
            key={tab}
            role="button"
            style={({ pressed }) => [styles.tab, pressed && styles.pressed]}
            onPress={() => props.onAction?.({ actionId })}
          >
            <Image source={rukPictures[tab]} resizeMode="contain" style={styles.picture} />
            <Text>{serviceFactory.lang.ruk.tabs[tab]}</Text>
          </Pressable>
        ) : null;
      })}
    </View>
  );
});

const styles = StyleSheet.create({
  tab: { flex: 1, alignItems: 'center', gap: 2, paddingVertical: 6 },
  pressed: { opacity: 0.6 },
  picture: { width: 20, height: 20 },
});
