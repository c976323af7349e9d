/*
 * Describes a screen as nested plain objects and hands it to the engine to draw. Two small helpers
 * build the nodes, and the tree is put together once, when the module loads. Its dashed style
 * names go through engineUtils.camelCase before rendering.
 */
import { useState } from 'react';
import { DialogStore, engine, engineUtils, rootStore } from '@/core/zucore';
import { Dialog, Log } from '@/sdk';
import { samplePicture } from '@/testscreens/shared/samples';

/** A fixed tree of boxes, a picture and texts, drawn by the engine. */
export function TestEngine() {
  // Every node asks for a store, even one that shows nothing of it.
  const [dialogStore] = useState(() => {
    // Made in the state initializer, so redraws reuse one store for as long as the screen is
    // mounted. The dialog is set before the engine first gets the store.
    const store = new DialogStore(rootStore.sessionStore);
    store.setDialog(new Dialog());
    return store;
  });
  const { uiStore } = rootStore;
  return engine.render(engineUtils.camelCase(tree), {
    dialogStore,
    uiStore,
    onTransition: Log.debug,
    onError: Log.error,
  });
}

/**
 * Called without children, it gives an empty array rather than undefined.
 */
const box = (style: object, ...children: object[]) => ({ box: { style, children } });

/**
 * The font is spread last, so it can override the defaults; the second card adds a size of 18 and
 * keeps family and colour.
 */
const card = (width: number, text: string, font?: object) =>
  box(
    {
      'background-color': '#ebf4f6',
      width,
      height: 100,
      'flex-direction': 'column',
      'justify-content': 'center',
      'align-items': 'center',
    },
    { text: { style: { 'font-family': 'arial', color: '#222222', ...font }, children: text } },
  );

/**
 * Has to stand below the two helpers, as a const function cannot be called before its own line has
 * run.
 */
const tree = box(
  { 'background-color': '#5e5656', flex: 1, 'flex-direction': 'column', padding: 20 },
  box({ 'background-color': '#bdeaee', height: 30 }),
  box(
    { 'background-color': 'white', height: 300, padding: 20 },
    { image: { style: { flex: 1, 'resize-mode': 'contain' }, source: samplePicture('Equipment') } },
  ),
  box(
    {
      'background-color': '#76b4bd',
      flex: 1,
      'flex-direction': 'row',
      'justify-content': 'space-evenly',
      'align-items': 'center',
    },
    card(100, 'Product:'),
    card(200, 'Feed pump', { 'font-size': 18 }),
  ),
  box({ 'background-color': '#58668b', height: 30 }),
);
