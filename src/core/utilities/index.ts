import { annotationHelper } from '@/core/annotationHelper';
import { calendarHelper } from '@/core/calendarHelper';
import { chartHelper } from '@/core/chartHelper';
import { listHelper } from '@/core/listHelper';
import { mapHelper } from '@/core/mapHelper';
import { objectHelpers } from '@/core/objectHelpers';
import { styleHelper } from '@/core/styleHelper';
import { uiHelper } from '@/core/uiHelper';
import { defaultPromiseHandler } from './defaultPromiseHandler';
import { errorHelper } from './errorHelper';
import { prettyXmlParseError } from './prettyXmlParseError';
import { RefreshTimer } from './RefreshTimer';
import { SdkBusyStatus } from './SdkBusyStatus';

/** The core's helpers. None of them imports a store, so stores may use them all. */
export const utilities = {
  annotationHelper,
  calendarHelper,
  chartHelper,
  defaultPromiseHandler,
  errorHelper,
  listHelper,
  mapHelper,
  objectHelpers,
  prettyXmlParseError,
  RefreshTimer,
  SdkBusyStatus,
  styleHelper,
  uiHelper,
};
