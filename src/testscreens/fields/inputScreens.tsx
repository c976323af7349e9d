/*
 * Holds four independent screens for trying out input components: text fields, an image picker, a
 * bar code scanner and a sliding drawer. They have only styles in common. What the components
 * report goes to the debug log, into the screen's own state, or both. The drawer differs from the
 * rest in being steered through a ref instead of through state and props.
 */
import { useRef, useState } from 'react';
import {
  Button,
  KeyboardAvoidingView,
  type LayoutChangeEvent,
  Pressable,
  ScrollView,
  StyleSheet,
  Text,
  useWindowDimensions,
  View,
} from 'react-native';
import { SafeAreaView, useSafeAreaInsets } from 'react-native-safe-area-context';
import { BarCodeScanner, SlideDrawer, type SlideDrawerHandle } from '@/components/kit';
import { Glyph } from '@/components/kit/images/Glyph';
import { ThemedKitButton } from '@/components/platform/themed/ThemedKitButton';
import { ThemedTextField } from '@/components/platform/themed/ThemedTextField';
import { ObservationImagePicker } from '@/pages/ruk/observations/ObservationImagePicker';
import { Layer } from '@/device/layers/Layer';
import { Log } from '@/sdk';
import { Section } from '@/testscreens/shared/parts';
import { common } from '@/testscreens/shared/styles';

/**
 * Both fields show the same state, so typing in either one changes the other too.
 */
export function TestTextFieldPage() {
  const [textValue, setTextValue] = useState('Normal text field');

  // The button calls this as well, so a press takes the same path as typing: "abc" becomes "abc_"
  // in both fields and in the log.
  function changeText(text: string) {
    Log.debug('ON CHANGE: ', text);
    setTextValue(text);
  }

  return (
    <SafeAreaView style={common.fill}>
      <KeyboardAvoidingView behavior="padding" style={common.fill}>
        <ScrollView keyboardShouldPersistTaps="handled" style={styles.redFrame}>
          <Text style={common.title}>Simple Test TEXT FIELD Page</Text>
          <Section title="Auto Grow Text Field">
            <ThemedTextField
              autoGrow
              placeholder="Auto Grow"
              value={textValue}
              contextStyles={growingStyles}
              onChangeText={changeText}
            />
            <ThemedKitButton text="Press Me" onPress={() => changeText(`${textValue}_`)} />
          </Section>
          <Section title="Generic Text Field">
            <ThemedTextField placeholder="Sample Text Field" value={textValue} onChangeText={changeText} />
          </Section>
        </ScrollView>
      </KeyboardAvoidingView>
    </SafeAreaView>
  );
}

/**
 * Held outside the component, so the field gets the same object at each render.
 */
const growingStyles = { container: { marginBottom: 8 }, input: { borderWidth: 1, fontSize: 20 } };

export function TestImagePicker() {
  // Holds a complete data URI. The picker reports base64 data and a MIME type separately, so
  // "AAAA" and "image/png" become "data:image/png;base64,AAAA". A report without data clears the
  // state, and the picker then gets undefined instead of a source with an empty address.
  const [imageSrc, setImageSrc] = useState('');
  // Follows rotation and resizing. The picture is as wide as the window up to 1025: a window of
  // 390 gives 390, one of 1400 gives 1025.
  const { width } = useWindowDimensions();
  return (
    <SafeAreaView>
      <Text style={common.label}>Upload Image</Text>
      <ObservationImagePicker
        label="Upload Image"
        contextStyles={{ zuImage: { image: { width: Math.min(1025, width), height: 350 } } }}
        imageSrc={imageSrc ? { uri: imageSrc } : undefined}
        onChangedImage={(data, mimeType) => setImageSrc(data ? `data:${mimeType};base64,${data}` : '')}
        onAnnotateImage={(image) => Log.debug(image)}
      />
    </SafeAreaView>
  );
}

export function TestBarCodeScanner() {
  // False at first, so scanning waits for the button instead of starting on mounting.
  const [scan, setScan] = useState(false);
  return (
    <SafeAreaView style={common.fill}>
      <Text style={common.title}>Bar Code Scanner</Text>
      <Button title="Scan" onPress={() => setScan(true)} />
      <BarCodeScanner
        scan={scan}
        onScanStateChanged={(state) => Log.debug(`Scan state: ${state}`)}
        onBarcodeScanned={(read) => Log.debug(JSON.stringify(read))}
      />
    </SafeAreaView>
  );
}

export function TestSlider() {
  const drawer = useRef<SlideDrawerHandle>(null);
  const insets = useSafeAreaInsets();

  // Runs at each layout change, so the drawer is placed anew when the screen's position changes.
  // The reported y is relative to the parent and leaves out the inset that the safe area adds
  // inside, so that is added here: y 0 with a top inset of 47 gives a top of 47.
  function placeDrawer({ nativeEvent }: LayoutChangeEvent) {
    // The ref is null while no drawer is mounted, and then there is nothing to place.
    if (drawer.current) drawer.current.layout = { top: nativeEvent.layout.y + insets.top };
  }

  return (
    <SafeAreaView style={common.fill} onLayout={placeDrawer}>
      <Layer>
        <Text style={styles.header}>Animated Sliding Drawer Tutorial.</Text>
        <Pressable
          role="button"
          aria-label="Menu"
          style={styles.menuButton}
          onPress={() => drawer.current?.toggleDrawer()}
        >
          <Glyph name="menu" size={50} style={styles.menuIcon} />
        </Pressable>
      </Layer>
      <SlideDrawer ref={drawer}>
        <View style={styles.drawer}>
          {['Buy Now', 'Offer Zone', 'Qualty Product', '50% Off'].map((text) => (
            <Text key={text} style={styles.drawerText}>
              {text}
            </Text>
          ))}
        </View>
      </SlideDrawer>
    </SafeAreaView>
  );
}

const styles = StyleSheet.create({
  redFrame: { borderWidth: 1, borderColor: 'red' },
  header: { fontSize: 25, fontWeight: 'bold', textAlign: 'center', margin: 10 },
  menuButton: { alignSelf: 'flex-start', backgroundColor: 'lightskyblue' },
  menuIcon: { color: 'blue' },
  drawer: { width: 250, padding: 16, gap: 16, backgroundColor: 'green' },
  drawerText: { color: 'white', fontSize: 25 },
});
