import { useEffect, useImperativeHandle, useState } from 'react';
import { Pressable, View } from 'react-native';
import type { Camera, MapLibrary, MapParts, MapViewHandle, MapViewProps } from '@/device/map/types';

/** What the main map was told, and the properties through which a test plays the user. */
export const mainMap = { fitToElements: jest.fn(), animateCamera: jest.fn(), props: {} as MapViewProps };
export const smallMap = { setCamera: jest.fn(), props: {} as MapViewProps };

/** A marker is a button with its title and its picture, a callout shows while it is open, and a line is labelled with its colour. */
const parts: MapParts = {
  MapView(props) {
    const { isStill, onMapReady } = props;
    (isStill ? smallMap : mainMap).props = props;
    const [isReady, setIsReady] = useState(false);
    useImperativeHandle(props.ref, (): MapViewHandle => {
      const getCamera = async (): Promise<Camera> => mainMap.animateCamera.mock.lastCall?.[0] ?? Promise.reject();
      return { ...mainMap, ...smallMap, getCamera };
    });
    useEffect(() => {
      if (!isReady) onMapReady?.();
      setIsReady(true);
    }, [isReady, onMapReady]);
    return <View>{props.children}</View>;
  },
  Marker({ ref, title, picture, onPress, children }) {
    const [isOpen, setIsOpen] = useState(false);
    useImperativeHandle(ref, () => ({ redrawCallout: () => setIsOpen(true), hideCallout: () => setIsOpen(false) }));
    const press = () => {
      setIsOpen(true);
      onPress?.();
    };
    return (
      <>
        <Pressable role="button" aria-label={title} onPress={press} testID="marker">
          {picture}
        </Pressable>
        {isOpen && children}
      </>
    );
  },
  Callout: (props) => <Pressable {...props} testID="callout" />,
  CalloutButton: ({ children }) => children,
  Line: ({ color }) => <View aria-label={`line ${color}`} />,
};

export const mapLibrary = { load: jest.fn(async () => parts), notice: 'No map' } satisfies MapLibrary;
