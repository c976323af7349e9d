/*
 * Shows groups of read-only name and value pairs under their titles. The owner names the two
 * fields to read from an entry, and `textOf` turns what it finds there into text. The copy button
 * passes on the groups as they came, not the texts shown.
 */
import { Fragment } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { PavIconButton, PavSimpleProperty, PavTextSubheader } from '@/pav/components';
import { layoutVariables } from '@/pav/components/themes';
import type { InformationGroup } from '../../settingsRecord';
import type { SettingsContent } from '../../types';
import { Page, SubBar, type PageProps } from './pages';

/**
 * The accessors apply to the entries within a group; a group itself is read by its fixed `title`
 * and `items`.
 */
interface Props extends PageProps {
  items?: readonly InformationGroup[];
  itemKeyAccessor?: string;
  itemValueAccessor?: string;
  onCopyToClipboardButtonClick?: SettingsContent['onCopyInformationToClipboard'];
}

/** Titled groups of names and values, and a button that hands them all to the owner for the clipboard. */
export function Information({
  items = [],
  itemKeyAccessor = 'key',
  itemValueAccessor = 'value',
  onCopyToClipboardButtonClick,
  ...page
}: Props) {
  // Groups and entries are keyed by their place, so repeated titles or names cause no clash.
  return (
    <Page {...page}>
      <SubBar>
        <PavIconButton
          aria-label="Copy information"
          iconName="task"
          onPress={(event) => onCopyToClipboardButtonClick?.(items, event)}
        />
      </SubBar>
      <ScrollView>
        {items.map((group, groupPlace) => (
          <Fragment key={groupPlace}>
            <PavTextSubheader style={styles.groupTitle}>{group.title}</PavTextSubheader>
            {group.items?.map((entry, place) => (
              <PavSimpleProperty
                key={place}
                name={textOf(entry, itemKeyAccessor)}
                value={textOf(entry, itemValueAccessor)}
              />
            ))}
          </Fragment>
        ))}
      </ScrollView>
    </Page>
  );
}

/**
 * Reads one plain key, with no nested paths. Null and undefined give an empty text, while 0 and
 * false show as '0' and 'false'.
 */
const textOf = (entry: object, field: string) => String(Reflect.get(entry, field) ?? '');

const styles = StyleSheet.create({ groupTitle: { margin: layoutVariables.marginM, fontSize: 16, fontWeight: '600' } });
