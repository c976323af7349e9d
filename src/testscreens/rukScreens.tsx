/*
 * Runs two pages of the app on sample data, an observation form and a list of work packages, and
 * logs what the user does there. Each page gets a record definition whose property names are those
 * of its sample records. The observation is a single record made when the module loads, while the
 * work packages are converted page by page from the sample people.
 */
import { SafeAreaView } from 'react-native-safe-area-context';
import { BaseList } from '@/components/platform/lists/BaseList';
import { BaseDetail } from '@/components/platform/page/BaseDetail';
import { Panel } from '@/components/platform/panel/Panel';
import { ObservationForm } from '@/pages/ruk/observations/ObservationForm';
import type { PropertySource } from '@/pages/ruk/shared/details';
import { RukPanelHeader } from '@/pages/ruk/shared/RukPanelHeader';
import { TabbedFooter } from '@/pages/ruk/workPackages/TabbedFooter';
import { WorkPackageListHeader, WorkPackageListItem } from '@/pages/ruk/workPackages/WorkPackageListPage';
import { Log, PropertyDef, RecordDef } from '@/sdk';
import { usePeopleList } from './lists/people';
import { fullNameOf, type Person, sampleRecord } from './shared/samples';
import { common } from './shared/styles';

const observation = sampleRecord('1', { P_NAME: 'Ann Berg', P_DESCRIPTION: 'The seal is leaking.', P_IMAGE: null });
/**
 * The definition is derived from the property names of the record itself, so the two cannot drift
 * apart. Nothing writes back to the record: a change in the form is logged and the property read
 * here keeps its value.
 */
const observationStore: PropertySource = {
  getProperty: (name) => observation.propAtName(name),
  dialog: new RecordDef(observation.propNames.map((propertyName) => PropertyDef.fromJSON({ propertyName }))),
};

export function TestRUKCommentPage() {
  // One handler for both the detail page and the form inside it, so a commit from either logs the
  // same line.
  const onCommit = () => Log.debug('onCommit');
  return (
    <SafeAreaView style={common.fill}>
      <Panel title="Not displayed" markupTitle>
        <RukPanelHeader />
        <BaseDetail onCommit={onCommit} onCancel={() => Log.debug('onCancel ')}>
          <ObservationForm
            detailsStore={observationStore}
            readOnly={false}
            onChange={({ prop, changed }) => Log.debug(`onChange ${prop}  ${changed}`)}
            onCommit={onCommit}
          />
        </BaseDetail>
      </Panel>
    </SafeAreaView>
  );
}

/**
 * These names must match the keys that `workPackageOf` fills, or a column would find no value. The
 * two dates are marked as such by their format.
 */
const workPackageDef = new RecordDef(
  [
    { propertyName: 'Name' },
    { propertyName: 'Disciplines' },
    { propertyName: 'Creation_Date', format: 'date-time' },
    { propertyName: 'Last_Update_Date', format: 'date-time' },
    { propertyName: 'Description' },
  ].map(PropertyDef.fromJSON),
);

/**
 * Borrows the fields of a person for columns that a person does not have: the postcode, turned
 * into text, for the disciplines and a long hash for the description. The update date is the
 * moment of conversion, so the rows of one page show nearly the same time.
 */
const workPackageOf = (id: string, person: Person) =>
  sampleRecord(id, {
    Name: fullNameOf(person),
    Disciplines: String(person.location.postcode),
    Creation_Date: new Date(person.registered.date),
    Last_Update_Date: new Date(),
    Description: person.login.sha1,
  });

export function TestRUKWorkPackageListPage() {
  // The list gets `onRequestMore` only while `hasMore` holds. From 1000 rows on it is undefined,
  // which overrides the one from the spread and leaves the list nothing to call for another page.
  const list = usePeopleList(workPackageOf);
  return (
    <SafeAreaView style={common.fill}>
      <Panel title="ListView Test" markupTitle>
        <WorkPackageListHeader />
        <BaseList
          {...list}
          onRequestMore={list.hasMore ? list.onRequestMore : undefined}
          onRenderItem={({ item, index }) => (
            <WorkPackageListItem record={item} recordDef={workPackageDef} index={index} />
          )}
        />
        <TabbedFooter
          searchId="#search"
          scanId="alias_Scan"
          favoritesId="unknownFavoritesId"
          onAction={({ actionId }) => Log.debug(`Footer action ${actionId}`)}
        />
      </Panel>
    </SafeAreaView>
  );
}
