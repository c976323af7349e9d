import { act, type ReactElement } from 'react';

/** What the app hands to the phone's native side: a component's native name, with properties as they arrive there. */
export interface HostNode {
  name: string;
  props: Record<string, unknown>;
}

// The preset puts doubles in the place of these, which are drawn without the native side's rules.
for (const file of [
  'Components/ActivityIndicator/ActivityIndicator',
  'Components/RefreshControl/RefreshControl',
  'Components/ScrollView/ScrollView',
  'Components/TextInput/TextInput',
  'Components/View/View',
  'Components/View/ViewNativeComponent',
  'Image/Image',
  'Modal/Modal',
  'NativeComponent/NativeComponentRegistry',
  'ReactNative/requireNativeComponent',
  'Text/Text',
])
  jest.unmock(`react-native/Libraries/${file}`);
jest.mock('react-native/src/private/webapis/dom/nodes/specs/NativeDOM', () => ({
  __esModule: true,
  default: new Proxy({}, { get: () => () => [0, 0, 0, 0] }),
}));
jest.mock('react-native-safe-area-context', () => ({
  ...require('react-native-safe-area-context/jest/mock').default,
  SafeAreaView: require('react-native').View,
}));
// Some packages refuse to load without their native module.
jest.mock('react-native/Libraries/TurboModule/TurboModuleRegistry', () => {
  const actual = jest.requireActual('react-native/Libraries/TurboModule/TurboModuleRegistry');
  const absent = new Proxy({}, { get: () => () => ({}) });
  return { ...actual, getEnforcing: (name: string) => actual.get(name) ?? absent };
});

let sent: HostNode[] = [];
const send = (name: string, props: HostNode['props'] | null) => {
  const node = { name, props: props ?? {} };
  sent.push(node);
  return node;
};
const copyOf = ({ name }: HostNode) => ({ name, props: {} });

const nativeSide = {
  createNode: (_tag: number, name: string, _root: number, props: HostNode['props']) => send(name, props),
  cloneNodeWithNewChildren: copyOf,
  cloneNodeWithNewProps: ({ name }: HostNode, props: HostNode['props']) => send(name, props),
  cloneNodeWithNewChildrenAndProps: ({ name }: HostNode, props: HostNode['props']) => send(name, props),
  createChildSet: () => [],
  appendChild: () => {},
  appendChildToSet: () => {},
  completeRoot: () => {},
  registerEventHandler: () => {},
  setNativeProps: () => {},
  dispatchCommand: () => {},
  measure: () => {},
  unstable_DefaultEventPriority: 32,
  unstable_DiscreteEventPriority: 2,
  unstable_ContinuousEventPriority: 8,
  unstable_IdleEventPriority: 268435456,
  unstable_getCurrentEventPriority: () => 32,
};

// The renderer looks for these when it loads.
Object.assign(Reflect.get(globalThis, 'nativeFabricUIManager'), nativeSide);

let root = 1;

/** Draws with the renderer of phones, and completes with all that it has sent to the native side. */
export async function drawOnPhone(element: ReactElement) {
  const { default: renderer } = require('react-native/Libraries/Renderer/shims/ReactFabric');
  sent = [];
  const tag = (root += 10);
  await act(async () => renderer.render(element, tag, null, true));
  await act(() => new Promise((resolve) => setImmediate(resolve)));
  const nodes = sent;
  await act(async () => renderer.stopSurface(tag));
  return nodes;
}
