export interface MapPoint {
  latitude: number;
  longitude: number;
}

const PRECISION = 1e5;
const CHARACTER_OFFSET = 63;
const CHUNK_BITS = 5;
const CHUNK_MASK = 0x1f;
const MORE_FOLLOWS = 0x20;

/** The points of an encoded polyline, which holds each as its difference to the one before. */
export function decodePolyLinePoints(encoded: string): MapPoint[] {
  const steps = decodeNumbers(encoded);
  const points: MapPoint[] = [];
  let latitude = 0;
  let longitude = 0;
  for (let position = 0; position + 1 < steps.length; position += 2) {
    latitude += steps[position] ?? 0;
    longitude += steps[position + 1] ?? 0;
    points.push({ latitude: latitude / PRECISION, longitude: longitude / PRECISION });
  }
  return points;
}

/** A number is written in chunks, lowest first; its lowest bit is the sign. */
function decodeNumbers(encoded: string) {
  const numbers: number[] = [];
  let bits = 0;
  let shift = 0;
  for (const character of encoded) {
    const chunk = character.charCodeAt(0) - CHARACTER_OFFSET;
    bits |= (chunk & CHUNK_MASK) << shift;
    shift += CHUNK_BITS;
    if (chunk & MORE_FOLLOWS) continue;
    numbers.push(bits & 1 ? ~(bits >> 1) : bits >> 1);
    bits = 0;
    shift = 0;
  }
  return numbers;
}
