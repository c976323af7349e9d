/*
 * Decides which store class stands behind a dialog, given its view's type. Several types share a
 * class: the scanning, GPS and viz views use the details store, and the image picker uses the list
 * store. A type without an entry gives undefined, which the caller has to handle. Being a `Map`,
 * it finds only its own entries, not names inherited from an object.
 */
import { CalendarStore } from '@/core/stores/dialogs/CalendarStore';
import { DetailsDialogStore } from '@/core/stores/dialogs/DetailsDialogStore';
import type { DialogStore } from '@/core/stores/dialogs/DialogStore';
import { FormDialogStore } from '@/core/stores/dialogs/FormDialogStore';
import { GraphDialogStore } from '@/core/stores/dialogs/GraphDialogStore';
import { ListDialogStore } from '@/core/stores/dialogs/ListDialogStore';
import { WholeListStore } from '@/core/stores/dialogs/WholeListStore';
import type { SessionStore } from '@/core/stores/SessionStore';
import { TypeNames } from '@/sdk';

/**
 * Each class in the map must be constructible with these arguments, since the caller creates it
 * without knowing which one it got. A dialog without a parent passes undefined for the second.
 */
type StoreClass = new (sessionStore: SessionStore, parentDialogStore?: DialogStore) => DialogStore;

/** The class of a dialog's store, by the type of its view. */
export const storeMap = new Map<string, StoreClass>([
  [TypeNames.FormTypeName, FormDialogStore],
  [TypeNames.PowerBITypeName, FormDialogStore],
  [TypeNames.ListTypeName, ListDialogStore],
  [TypeNames.MapTypeName, WholeListStore],
  [TypeNames.ImagePickerTypeName, ListDialogStore],
  [TypeNames.CalendarTypeName, CalendarStore],
  [TypeNames.GraphTypeName, GraphDialogStore],
  [TypeNames.DetailsTypeName, DetailsDialogStore],
  [TypeNames.BarcodeScanTypeName, DetailsDialogStore],
  [TypeNames.GpsReadingTypeName, DetailsDialogStore],
  [TypeNames.MapLocationTypeName, DetailsDialogStore],
  [TypeNames.VizTypeName, DetailsDialogStore],
  [TypeNames.VizGraphicIdTypeName, DetailsDialogStore],
  [TypeNames.NFCScanTypeName, DetailsDialogStore],
]);
