/*
 * Builds the sample scenes as plain data: scenes hold groups, groups hold parts, and parts hold
 * coloured shapes. Small helpers at the end assemble the pieces, and row numbers repeated parts.
 * The station and its drawing use the same monikers for the same equipment, so P-101 is the feed
 * water pump in both. The plant is generated by arithmetic alone, for sheer quantity.
 */
import type { Form, Part, Scene, Shape, Triple } from './toGlb';

/** Each has a hue that nothing else in the station or the drawing has, so that a test finds it in a picture. */
export const colors = {
  pump: '#e020e0',
  tank: '#20c020',
  strainer: '#e02020',
  deliveryPipe: '#e0e020',
  sparePump: '#7020e0',
};

const concrete = '#b8b8b8';
const steel = '#808080';
const dark = '#484848';
const glass = '#ffffff50';

/** In metres, from flange to flange. */
export const DELIVERY_PIPE_LENGTH = 4;

/** 60 parts. The strainer stands inside the closed tank, and the switch cabinet behind glass. */
export function pumpStation({ hasSparePump = false } = {}): Scene[] {
  // The coordinates fit together as centres with y pointing up: the floor, 0.2 thick at y -0.1,
  // has its top at 0. These are 34 of the 60 parts: four single ones and rows of 6, 10, 2, 4 and
  // 8.
  const building = [
    part('FL-1', 'Floor', shape('box', concrete, [0, -0.1, 0], [8, 0.2, 5])),
    part('WA-1', 'North wall', shape('box', concrete, [0, 1.5, -2.4], [8, 3, 0.2])),
    part('WA-2', 'West wall', shape('box', concrete, [-3.9, 1.5, 0.1], [0.2, 3, 4.8])),
    part('GL-1', 'Glass screen', shape('box', glass, [3, 1, -1.2], [1.8, 2, 0.04])),
    ...row(6, 'ST', 'Step', (n) => shape('box', steel, [-3.4, 0.2 + n * 0.25, 2.2 - n * 0.3], [0.8, 0.06, 0.3])),
    ...row(10, 'RP', 'Rail post', (n) => shape('cylinderY', steel, [3.9, 0.45, -0.9 + n * 0.36], [0.04, 0.9, 0.04])),
    ...row(2, 'RL', 'Rail', (n) => shape('cylinderZ', steel, [3.9, 0.5 + n * 0.4, 0.72], [0.04, 0.04, 3.3])),
    ...row(4, 'LA', 'Lamp', (n) => shape('box', '#f4f4f4', [-0.9 + n * 1.3, 2.8, -2.2], [0.7, 0.1, 0.2])),
    ...row(8, 'CT', 'Cable tray', (n) => shape('box', dark, [-0.9 + n * 0.6, 2.4, -2.2], [0.56, 0.06, 0.2])),
  ];
  // Tank and strainer share the centre line x -2.5, z -1.1. The tank is 2 wide and reaches from 0
  // to 2.4; the strainer is 1 wide and reaches from 0.1 to 1.1, so it is hidden from outside. The
  // eight bolts form two lines of four along the plinth and stand on its top at 0.2.
  const machines = [
    part(
      'P-101',
      'Feed water pump',
      shape('cylinderX', colors.pump, [0.2, 0.8, 0], [1.1, 1.1, 1.1]),
      shape('box', colors.pump, [0.2, 0.4, 0], [0.8, 0.4, 0.8]),
    ),
    part('M-101', 'Pump motor', shape('cylinderX', dark, [1.25, 0.65, 0], [1, 0.6, 0.6])),
    part('PL-1', 'Plinth', shape('box', steel, [0.7, 0.1, 0], [2.4, 0.2, 1.2])),
    part('T-20', 'Buffer tank', shape('cylinderY', colors.tank, [-2.5, 1.2, -1.1], [2, 2.4, 2])),
    part('S-21', 'Strainer', shape('cylinderY', colors.strainer, [-2.5, 0.6, -1.1], [1, 1, 1])),
    part('SC-1', 'Switch cabinet', shape('box', dark, [3, 0.9, -2], [1.2, 1.8, 0.5])),
    ...row(8, 'AB', 'Anchor bolt', (n) =>
      shape('cylinderY', dark, [-0.4 + (n % 4) * 0.73, 0.24, n < 4 ? -0.52 : 0.52], [0.07, 0.08, 0.07]),
    ),
  ];
  // The delivery pipe is centred on x 0 and so ends at -2 and 2, where the flanges, 0.04 thick at
  // -2.02 and 2.02, touch it. Their places are fixed numbers and do not follow
  // DELIVERY_PIPE_LENGTH. The supports reach up to 0.38, the underside of the pipe: 0.5 less half
  // of 0.24.
  const piping = [
    part(
      'L-1',
      'Delivery pipe',
      shape('cylinderX', colors.deliveryPipe, [0, 0.5, 2], [DELIVERY_PIPE_LENGTH, 0.24, 0.24]),
    ),
    part('L-2', 'Tank outlet', shape('cylinderX', steel, [-1.25, 0.8, -1.1], [0.7, 0.2, 0.2])),
    part('L-3', 'Suction pipe', shape('cylinderZ', steel, [-0.9, 0.8, -0.55], [0.2, 0.2, 1.3])),
    part('L-4', 'Pump inlet', shape('cylinderX', steel, [-0.6, 0.8, 0], [0.6, 0.2, 0.2])),
    part('L-5', 'Pump outlet', shape('cylinderZ', steel, [0.2, 0.5, 1.15], [0.2, 0.2, 1.5])),
    part('V-7', 'Suction valve', shape('box', dark, [-0.9, 0.8, -0.55], [0.3, 0.3, 0.3])),
    part('V-8', 'Check valve', shape('box', dark, [0.2, 0.5, 1.2], [0.3, 0.3, 0.3])),
    ...row(2, 'FG', 'Flange', (n) => shape('cylinderX', dark, [n ? 2.02 : -2.02, 0.5, 2], [0.04, 0.26, 0.26])),
    ...row(3, 'PS', 'Pipe support', (n) => shape('box', steel, [-1.5 + n * 1.5, 0.19, 2], [0.1, 0.38, 0.2])),
  ];
  // Must come before the groups are made, since group copies the parts it is given. The spare pump
  // is the 61st part.
  if (hasSparePump)
    machines.push(part('P-102', 'Spare pump', shape('cylinderX', colors.sparePump, [2.9, 0.4, 1], [0.9, 0.8, 0.8])));
  const groups = [group('Building', ...building), group('Machines', ...machines), group('Piping', ...piping)];
  return [{ name: 'Pump station', groups }];
}

/** Two sheets of three levels. The tank shows on the first only, the strainer on the second only. */
export function stationDrawing(): Scene[] {
  // A sheet lies in the x-z plane, so the height of a drawn shape becomes its extent along z,
  // while y is the same for the whole drawing.
  const flat = (form: Form, color: string, x: number, z: number, width: number, height: number) =>
    shape(form, color, [x, 0, z], [width, 1, height]);
  // A symbol is a filled plate with a black frame of the same place and size, both in one part, so
  // they belong to one moniker.
  const symbol = (moniker: string, name: string, color: string, ...place: [number, number, number, number]) =>
    part(moniker, name, flat('plate', color, ...place), flat('frame', '#000000', ...place));
  // The two wall frames, 8 by 5 and 7.6 by 4.6, leave a gap of 0.2 on each side, the thickness of
  // the station's walls.
  const floorPlan = [
    group(
      'Walls',
      part('WA-1', 'Walls', flat('frame', '#000000', 0, 0, 8, 5), flat('frame', '#000000', 0, 0, 7.6, 4.6)),
    ),
    group(
      'Pipes',
      symbol('L-1', 'Delivery pipe', colors.deliveryPipe, 0, 1.8, DELIVERY_PIPE_LENGTH, 0.3),
      symbol('L-5', 'Pump outlet', steel, 0.2, 1.1, 0.2, 1.1),
      symbol('L-3', 'Suction pipe', steel, -0.95, -0.3, 1.1, 0.2),
    ),
    group(
      'Equipment',
      symbol('P-101', 'Feed water pump', colors.pump, 0.2, 0, 1.2, 1.1),
      symbol('M-101', 'Pump motor', dark, 1.3, 0, 1, 0.6),
      symbol('T-20', 'Buffer tank', colors.tank, -2.5, -1.1, 2, 2),
    ),
  ];
  // The small frame fills a corner of the border: x from 2 to 6 and z from 3 to 4. The flow line
  // runs from x -2 to 2 and so meets the facing edges of the two symbols, which are 2 wide at -3
  // and 3.
  const flowDiagram = [
    group(
      'Border',
      part('BO-1', 'Border', flat('frame', '#000000', 0, 0, 12, 8), flat('frame', '#000000', 4, 3.5, 4, 1)),
    ),
    group('Flow Lines', symbol('L-1', 'Delivery pipe', colors.deliveryPipe, 0, -1, 4, 0.4)),
    group(
      'Symbols',
      symbol('S-21', 'Strainer', colors.strainer, -3, -1, 2, 2),
      symbol('P-101', 'Feed water pump', colors.pump, 3, -1, 2, 2),
    ),
  ];
  return [
    { name: 'Floor Plan', groups: floorPlan },
    { name: 'Flow Diagram', groups: flowDiagram },
  ];
}

/** 5,000 parts in 12 materials: five storeys of 40 by 25. */
export function wholePlant(): Scene[] {
  // Five named colours, three shared ones and four more make 12, so an addition to colors also
  // adds a material here.
  const paints = [...Object.values(colors), concrete, steel, dark, '#e08020', '#20c0a0', '#a06040', '#f0a0b0'];
  const parts = row(5000, 'U', 'Unit', (n) => {
    // x counts first, then z, then the storey. Unit 1234 has x 34 * 2 = 68, y 1 * 3 = 3 and z (30
    // % 25) * 2 = 10.
    const at: Triple = [(n % 40) * 2, Math.floor(n / 1000) * 3, (Math.floor(n / 40) % 25) * 2];
    // An index divisible by 7, 0 included, gives a cylinder. Heights of 1.5, 2 and 2.5 stay below
    // the storey step of 3, and a width of 1.5 below the grid step of 2, so units do not touch.
    return shape(n % 7 ? 'box' : 'cylinderY', paints[n % paints.length]!, at, [1.5, 1.5 + (n % 3) / 2, 1.5]);
  });
  return [{ name: 'Plant', groups: [{ name: 'Units', parts }] }];
}

const shape = (form: Form, color: string, at: Triple, size: Triple): Shape => ({ form, color, at, size });

const part = (moniker: string, name: string, ...shapes: Shape[]): Part => ({ moniker, name, shapes });

const group = (name: string, ...parts: Part[]) => ({ name, parts });

/**
 * Monikers and names count from 1, but shapeOf receives the index from 0: "ST-1" is drawn with n =
 * 0.
 */
const row = (count: number, prefix: string, name: string, shapeOf: (index: number) => Shape) =>
  Array.from({ length: count }, (_, index) => part(`${prefix}-${index + 1}`, `${name} ${index + 1}`, shapeOf(index)));
