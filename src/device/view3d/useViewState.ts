import { useLayoutEffect, useState } from 'react';
import { useLatestCallback } from '@/device/hooks/useLatestCallback';
import type { Stage } from './state/Stage';
import { ViewState } from './state/ViewState';
import type { ViewProps } from './types';

/** The state of a view for as long as it is mounted. It reports to the latest drawing's listeners. */
export function useViewState<OwnStage extends Stage>(
  { kept, ...events }: ViewProps,
  createStage: (view: ViewState) => OwnStage,
) {
  const currentEvents = useLatestCallback(() => events);
  const [view] = useState(() => new ViewState(currentEvents, createStage, kept));
  useLayoutEffect(() => () => view.unmount(), [view]);
  return view;
}
