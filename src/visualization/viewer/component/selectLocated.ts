import type { Hit, LocateEvent } from '@/device/view3d/types';
import { type Target, ZEM_ENUM, ZEMRange } from '@/device/view3d/values';
import type { IdMap } from '@/visualization/viewer/models/LUMModelObject';
import type { ViewerStore } from './ViewerStore';

const selectableTargets: Target[] = [ZEM_ENUM.Target.PARAMETRICS, ZEM_ENUM.Target.EDGES];

/** Selects what a tap has found, or clears the selection. The view then reports the selection to the host. */
export async function selectLocated({ 'hit-records': records }: LocateEvent, { zemView, currentModel }: ViewerStore) {
  if (records.length === 0) await zemView.model.selectObject(-1, zemView.multiSelectEnabled);
  for (const [index, record] of records.entries()) {
    const [hit] = record.hits;
    if (hit.id === undefined) continue;
    const targetName = record['target-name'];
    const idMap = currentModel?.find(({ id }) => id === targetName)?.idMap;
    const knownRange = idMap && (await identify(hit, hit.id, idMap));
    const range = knownRange && !isAllZero(knownRange) ? knownRange : (rangeOf(hit) ?? knownRange);
    if (!selectableTargets.includes(record['target-type'])) continue;
    await zemView.model.selectObject(hit.id, index > 0 || zemView.multiSelectEnabled, range, targetName, hit.extraData);
  }
}

/** Writes what the model's index knows of the hit into it, and gives the range that it knows. */
async function identify(hit: Hit, id: number, idMap: IdMap) {
  if (!hit.extraData) return undefined;
  const identity = await idMap.LookupById(id, hit.extraData.batches);
  if (identity) hit.OID = identity.Name;
  hit.extraData.ObjectIdentity = identity;
  return identity?.Range;
}

const isAllZero = ({ minx, miny, minz, maxx, maxy, maxz }: ZEMRange) =>
  [minx, miny, minz, maxx, maxy, maxz].every((value) => value === 0);

const rangeOf = ({ range }: Hit) => range && new ZEMRange(...range.min, ...range.max);
