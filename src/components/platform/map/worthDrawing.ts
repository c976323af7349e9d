import type { MarkerData } from '@/components/kit';
import type { Region } from '@/device/map/types';

/** So many a map draws with ease, even where they lie on top of one another. */
const FEW = 200;
/** Two pins whose tips are closer than this, in points, cover each other. */
const REACH = { x: 20, y: 28 };

export interface DrawnMarker {
  marker: MarkerData;
  /** Its place among all: the last lies uppermost. */
  zIndex: number;
}

/**
 * Of a great many markers, those that can be seen: none far outside the window, and of some that cover each other at
 * this zoom the uppermost. Once few are near, all of those are drawn: neighbours may touch at any zoom, and each must be
 * within reach. What the user has picked stays. A map that is hidden, or has not told its region yet, counts as showing
 * all.
 */
export function worthDrawing(markers: MarkerData[], width: number, region?: Region, pickedId?: string): DrawnMarker[] {
  const all = markers.map((marker, zIndex) => ({ marker, zIndex }));
  if (markers.length <= FEW) return all;
  const shown = region?.longitudeDelta ? region : regionAround(markers);
  const near = all.filter(({ marker }) => marker.id === pickedId || isNear(marker, shown));
  if (near.length <= FEW) return near;
  const pointsPerDegree = width / shown.longitudeDelta;
  const taken = new Map<string, { x: number; y: number }[]>();

  /** Only markers of the same or a neighbouring cell can cover each other. */
  function isCovered({ latitude, longitude }: MarkerData) {
    const place = { x: longitude * pointsPerDegree, y: stretched(latitude) * pointsPerDegree };
    const [column, row] = [Math.floor(place.x / REACH.x), Math.floor(place.y / REACH.y)];
    for (const x of [column - 1, column, column + 1])
      for (const y of [row - 1, row, row + 1])
        for (const other of taken.get(`${x} ${y}`) ?? [])
          if (Math.abs(other.x - place.x) < REACH.x && Math.abs(other.y - place.y) < REACH.y) return true;
    const key = `${column} ${row}`;
    if (!taken.get(key)?.push(place)) taken.set(key, [place]);
    return false;
  }

  const uncovered = near.reverse().filter(({ marker }) => !isCovered(marker) || marker.id === pickedId);
  return uncovered.reverse();
}

/** In the window, or in one of its size beside it, from where a finger may bring it in. */
function isNear({ latitude, longitude }: MarkerData, region: Region) {
  const aside = Math.abs(longitude - region.longitude) % 360;
  return (
    Math.abs(latitude - region.latitude) <= 1.5 * region.latitudeDelta &&
    Math.min(aside, 360 - aside) <= 1.5 * region.longitudeDelta
  );
}

/** Maps show a degree of latitude the larger, the farther it lies from the equator. */
function stretched(latitude: number) {
  const angle = (Math.min(Math.abs(latitude), 85) * Math.PI) / 180;
  return (Math.sign(latitude) * Math.log(Math.tan(Math.PI / 4 + angle / 2)) * 180) / Math.PI;
}

function regionAround(markers: MarkerData[]): Region {
  const range = (valueOf: (marker: MarkerData) => number) => {
    let [least, most] = [Infinity, -Infinity];
    for (const marker of markers) [least, most] = [Math.min(least, valueOf(marker)), Math.max(most, valueOf(marker))];
    return { middle: (least + most) / 2, extent: most - least };
  };
  const [upright, across] = [range(({ latitude }) => latitude), range(({ longitude }) => longitude)];
  const delta = Math.max(upright.extent, across.extent) || 1;
  return { latitude: upright.middle, longitude: across.middle, latitudeDelta: delta, longitudeDelta: delta };
}
