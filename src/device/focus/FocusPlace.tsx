import { useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { browserStyle } from '@/device/browserStyle';
import { focus } from '.';

/** Stands before content whose change takes away the button that was pressed: the next Tab leads into the new one. */
export function FocusPlace({ content }: { content: unknown }) {
  const place = useRef<View>(null);
  useEffect(() => () => focus.goOnFrom(place.current), [content]);
  return <View ref={place} tabIndex={-1} style={styles.place} />;
}

const styles = StyleSheet.create({
  place: { position: 'absolute', ...browserStyle({ outlineStyle: 'none' }) },
});
