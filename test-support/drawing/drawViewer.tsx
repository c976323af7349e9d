/*
 * Draws the 3D viewer for tests, builds models for it and works its menus. `prepareViewerTests`
 * sets the clock, mocks and window, `show` mounts the viewer, and the menu steps then press its
 * controls. Drawing and menu steps end by letting the stopped clock run on until the screen rests.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { defaultViewerProperties } from '@/core/stores/defaultViewerProperties';
import { LUM, LUMModelObject } from '@/visualization/viewer';
import type { LUMProps } from '@/visualization/viewer/component/LUMProps';
import { shownView } from '@test/device/view3d';
import { controlClock } from '@test/time/controlClock';
import { setWindow } from './setWindow';
import { comeToRest, pressControl } from './viewerSteps';

export const view = () => shownView().state;
export const getAccessToken = jest.fn(async () => ({ accessToken: 'T1' }));
/**
 * Makes a new response for each call, since the body of a response can be read only once.
 */
export const answerTreesWith = (status: number) => (global.fetch = jest.fn(async () => new Response('{}', { status })));

/** Every test of the file begins on a tablet, with a stopped clock and a rendering server whose trees are ready. */
export function prepareViewerTests() {
  controlClock();
  beforeEach(() => {
    // Forgets the calls but keeps the implementations, so `getAccessToken` still answers.
    jest.clearAllMocks();
    answerTreesWith(200);
    setWindow(1024, 768);
  });
}

export const file = (id: string, fields: object = {}, type?: string) =>
  Object.assign(new LUMModelObject(id, id, `https://files.test/${id}`, type), fields);

export const web = (id: string, type?: string) =>
  Object.assign(new LUMModelObject(id, id, '', type, 'web-api'), {
    webAPIModelType: 'file',
    kltBaseUri: 'https://render.test',
    kltResourceUri: id,
    authClient: { getAccessToken },
  });

/** Draws the viewer with every tool switched on. */
export async function show(given: LUMProps) {
  const viewer = createRef<LUM>();
  // `given` comes last and can switch off `fly` or any default.
  const props = { ...defaultViewerProperties(), fly: true, ...given };
  render(<LUM ref={viewer} {...props} />);
  await comeToRest();
  async function change(more: Partial<LUMProps>) {
    // Changes add up, because they are written into `props`: after `change({ fly: false })`, a
    // later change of something else leaves `fly` off.
    screen.rerender(<LUM ref={viewer} {...Object.assign(props, more)} />);
    await comeToRest();
  }
  return { viewer: viewer.current!, change };
}

export async function openMenu() {
  // A shade means that a menu is open already, so nothing is pressed.
  if (!screen.queryByTestId('menuShade')) await pressControl('Viewer menu');
}

export async function closeMenus() {
  // The shades are collected before the first press, so each gets one press.
  for (const shade of screen.queryAllByTestId('menuShade')) fireEvent.press(shade);
  await comeToRest();
}

export async function choose(entry: string) {
  await openMenu();
  await pressControl(entry);
}

export async function chooseModel(name: string) {
  await choose('Models');
  await pressControl(name);
}
