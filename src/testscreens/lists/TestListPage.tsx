/*
 * Shows the sample people in the plain base list. Paging, selection and press handlers come ready
 * from the people hook, so the screen adds only the row, drawn by the definition whose properties
 * the records fill.
 */
import { SafeAreaView } from 'react-native-safe-area-context';
import { BaseList } from '@/components/platform/lists/BaseList';
import { ZuBaseListItem } from '@/pages/ruk/shared/DialogStoreList';
import { common } from '@/testscreens/shared/styles';
import { ListFrame } from './ListFrame';
import { personRecord, personRecordDef, usePeopleList } from './people';

export default function TestListPage() {
  const list = usePeopleList(personRecord);
  return (
    <SafeAreaView style={common.fill}>
      <ListFrame>
        <BaseList {...list} onRenderItem={({ item }) => <ZuBaseListItem record={item} recordDef={personRecordDef} />} />
      </ListFrame>
    </SafeAreaView>
  );
}
