/*
 * Draws four corner marks round the middle of a camera's picture, with a row of round buttons
 * below. Sizes come from the window as it is at each render, and the style sheet adds the frame
 * size for the current orientation. Presses go straight to the owner's handlers, and nothing is
 * kept here between renders.
 */
import { Dimensions, View, type GestureResponderEvent, type ViewProps } from 'react-native';
import { PavIconButton } from '../actions/PavIconButton';
import { createStyleSheet } from '../createStyleSheet';
import { ResponsiveComponent } from '../base/ResponsiveComponent';
import { centered } from '../base/styling';
import { layoutVariables } from '../themes';
import { getExtraProps, showIf, type Declared, type WithExtra } from '../utilities';

interface Props {
  onCapturePress?: (e: GestureResponderEvent) => void;
  onImagePress?: (e: GestureResponderEvent) => void;
  showCaptureButton: boolean;
  showImageButton: boolean;
}

/** A frame and two buttons, to be laid over a camera's picture. */
export class PavCameraViewFinder extends ResponsiveComponent<WithExtra<Props, ViewProps>> {
  static defaultProps: Declared<Props> = {
    onCapturePress: undefined,
    onImagePress: undefined,
    showCaptureButton: true,
    showImageButton: true,
  };

  render() {
    const { onCapturePress, onImagePress, showCaptureButton, showImageButton } = this.props;
    // Asked for at each render rather than once at load, since the frame depends on the window's
    // present size.
    const styles = getPavCameraViewFinderStyles();
    return (
      <View style={styles.base} {...getExtraProps(this)}>
        <View style={styles.finder}>
          <View style={styles.frame}>
            {styles.corners.map((corner, index) => (
              <View key={index} style={[styles.mark, corner]} />
            ))}
          </View>
        </View>
        <View style={styles.buttons}>
          {showIf(showImageButton)(
            <PavIconButton iconName="image" size="large" onPress={onImagePress} style={styles.button} />,
          )}
          {showIf(showCaptureButton)(
            <PavIconButton iconName="isolate" size="large" onPress={onCapturePress} style={styles.button} />,
          )}
        </View>
      </View>
    );
  }
}

/**
 * Both frame sizes are measured from the window's shorter side, so the frame fits after a turn. A
 * window of 400 by 800 gives 0.7 × 400 = 280 by 0.6 × 400 = 240; one of 800 by 400 gives 0.8 × 400
 * = 320 by 240. `space-between` puts two buttons at the two ends, but a single one at the start,
 * so hiding the image button moves the capture button to the left.
 */
export function getPavCameraViewFinderStyles() {
  const { width, height } = Dimensions.get('window');
  // The marks use the same radius as the frame, and each has borders on just the two sides that
  // meet in its corner, which leaves an angle instead of a square.
  const [radius, thickness] = [30, 12];
  return createStyleSheet({
    common: {
      base: { flex: 1, justifyContent: 'flex-end' },
      finder: { ...centered, flex: 1 },
      frame: { borderRadius: radius },
      mark: { position: 'absolute', width: 75, height: 75, borderColor: 'white' },
      corners: [
        { top: 0, left: 0, borderTopWidth: thickness, borderLeftWidth: thickness, borderTopLeftRadius: radius },
        { top: 0, right: 0, borderTopWidth: thickness, borderRightWidth: thickness, borderTopRightRadius: radius },
        {
          bottom: 0,
          right: 0,
          borderBottomWidth: thickness,
          borderRightWidth: thickness,
          borderBottomRightRadius: radius,
        },
        {
          bottom: 0,
          left: 0,
          borderBottomWidth: thickness,
          borderLeftWidth: thickness,
          borderBottomLeftRadius: radius,
        },
      ],
      buttons: { flexDirection: 'row', justifyContent: 'space-between' },
      button: {
        ...centered,
        width: 75,
        height: 75,
        borderRadius: 37.5,
        margin: layoutVariables.marginL,
        backgroundColor: 'white',
        elevation: 15,
      },
    },
    portrait: { frame: { width: 0.7 * width, height: 0.6 * width } },
    landscape: { frame: { width: 0.8 * height, height: 0.6 * height } },
  });
}
