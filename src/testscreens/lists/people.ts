/*
 * Defines a sample person as a record and pages such people into the props of a base list. The
 * hook fetches the first page on mount; later ones follow when the list asks for more, and each is
 * added to an array of pages that is flattened for display. The caller decides what record a
 * person becomes, so lists with different columns can share the paging.
 */
import { useEffect, useMemo, useRef, useState } from 'react';
import type { BaseListProps } from '@/components/platform/lists/BaseList';
import { listHelper } from '@/core/listHelper';
import { defaultPromiseHandler, rootStore } from '@/core/zucore';
import { useLatestCallback } from '@/device/hooks/useLatestCallback';
import { type Record as DataRecord, Log, PropertyDef, RecordDef } from '@/sdk';
import { fetchPeople, fullNameOf, type Person, sampleRecord } from '@/testscreens/shared/samples';
import { usePretendedWait } from '@/testscreens/shared/usePretendedWait';

export const MOCK_PAGE_SIZE = 40;
/**
 * Reached after 25 full pages of 40.
 */
export const MOCK_DATA_LIMIT = 1000;
const REFRESH_MILLIS = 1500;

export const personRecordDef = new RecordDef(
  Object.entries({ id: 'number', name: 'string', street: 'string', phone: 'string' }).map(
    ([name, type]) => new PropertyDef(false, 'text/html', 255, 'text', 255, name, 100, type, type, false, false),
  ),
);

export const personRecord = (id: string, person: Person) =>
  sampleRecord(id, { id, name: fullNameOf(person), street: person.location.street, phone: person.phone });

/** What a `BaseList` needs to show the sample people page by page, with ids from "0". The row is left to the screen. */
export function usePeopleList(toRecord: (id: string, person: Person) => DataRecord) {
  const [pages, setPages] = useState<DataRecord[][]>([]);
  const [selected, setSelected] = useState<Record<string, true>>({});
  const [isRefreshing, onRefresh] = usePretendedWait(REFRESH_MILLIS);
  // A second request for a page that is on its way would bring its rows twice.
  const pageOnItsWay = useRef<number>(undefined);

  async function fetchPage(pageNumber: number) {
    // The number is kept after a success too, so a late repeat for the same page is dropped as
    // well.
    if (pageOnItsWay.current === pageNumber) return;
    pageOnItsWay.current = pageNumber;
    const people = await defaultPromiseHandler(fetchPeople(pageNumber, MOCK_PAGE_SIZE));
    // Without people the number is cleared, so that the same page can be asked for again.
    if (!people) pageOnItsWay.current = undefined;
    else
      setPages([
        ...pages,
        people.map((person, index) => toRecord(String(pageNumber * MOCK_PAGE_SIZE + index), person)),
      ]);
  }
  // The count of pages held is the number of the next one: with pages 0 and 1 loaded it asks for
  // page 2, whose ids run from 80 to 119.
  const onRequestMore = useLatestCallback(() => void fetchPage(pages.length));
  useEffect(onRequestMore, [onRequestMore]);

  // Keeps the same array through renders that change only the selection or the refreshing.
  const listData = useMemo(() => pages.flat(), [pages]);
  return {
    listData,
    keyExtractor: listHelper.getKeyExtractor,
    hasMore: listData.length < MOCK_DATA_LIMIT,
    isRefreshing,
    selected,
    selectedUnderlayColor: rootStore.themeStore.getSanitizedTheme().listSelectedUnderlayColor,
    onRequestMore,
    onRefresh,
    // Replaces the whole map, so one row at most is selected, and toggling the selected row leaves
    // it selected.
    onSelectionToggle: (id) => setSelected({ [id]: true }),
    onPress: ({ objectId }) => Log.debug(`List item pressed ${objectId}`),
    onLongPress: ({ objectId }) => Log.debug(`List item long pressed ${objectId}`),
  } satisfies BaseListProps<DataRecord>;
}
