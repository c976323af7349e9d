import { BaseList } from '@/components/platform/lists/BaseList';
import { ZuBaseListItem } from '@/pages/ruk/shared/DialogStoreList';
import { ListFrame } from './ListFrame';
import { personRecord, personRecordDef, usePeopleList } from './people';

export default function TestListPage() {
  const list = usePeopleList(personRecord);
  return (
    <ListFrame>
      <BaseList {...list} onRenderItem={({ item }) => <ZuBaseListItem record={item} recordDef={personRecordDef} />} />
    </ListFrame>
  );
}
