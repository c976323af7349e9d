/*
 * Shows a full-screen map with three fixed markers and, once the map reports that it is ready,
 * asks it through its ref to fit its elements. A place with a picture is drawn as an image marker,
 * one without as a pin.
 */
import { useRef } from 'react';
import { SafeAreaView } from 'react-native-safe-area-context';
import { Map, type MapHandle, MapMarker, type MarkerData } from '@/components/kit';
import { samplePicture } from './shared/samples';
import { common } from './shared/styles';

const places: MarkerData[] = [
  { latitude: 37.79845, longitude: -122.4324, pinColor: '#0f0' },
  { latitude: 37.77825, longitude: -122.4424, imageName: samplePicture('HarbourRefinery') },
  { latitude: 37.76825, longitude: -122.4224, imageName: samplePicture('NorthWaterWorks') },
].map((place, index) => {
  // Ids count from 1, so the place at index 0 gets the id "1" and the name "Title 1".
  const id = String(index + 1);
  return { ...place, id, name: `Title ${id}`, description: `Description ${id}` };
});

export function TestMapPage() {
  const map = useRef<MapHandle>(null);
  return (
    <SafeAreaView style={common.fill}>
      <Map ref={map} onMapReady={() => map.current?.fitToElements()}>
        {places.map((place) => (
          <MapMarker key={place.id} marker={place} markerType={place.imageName ? 'image' : 'pin'} />
        ))}
      </Map>
    </SafeAreaView>
  );
}
