/*
 * Draws the fields of an observation from a property source and reports what the user does through
 * callbacks. ObservationForm turns each property into field props and then shows either a button
 * for the attachment or, when it is editable, the Photo part with its picker. Edits of text and
 * photo leave in the same Change shape, so the owner needs a single handler for both. The new
 * values come back through the source, which the observer components follow.
 */
import { observer } from 'mobx-react-lite';
import { useRef } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import type { ImageSrc } from '@/builders/images/ImageSrc';
import type { TextFieldHandle } from '@/components/kit';
import { Glyph } from '@/components/kit/images/Glyph';
import { ThemedButton } from '@/components/platform/buttons/ThemedButton';
import { briefcaseStyles } from '@/core/theme/briefcaseStyles';
import { serviceFactory, uiHelper } from '@/core/zucore';
import { type Change, EditField, type PropertySource, textOf } from '@/pages/ruk/shared/details';
import { LargeProperty } from '@/sdk';
import { ObservationImagePicker } from './ObservationImagePicker';
import { PageText } from '@/pages/ruk/shared/PageText';

/**
 * Shared with the pages, so that a picked photo and an annotated one are written to the same
 * property that imageOf reads.
 */
export const IMAGE_PROP_NAME = 'P_IMAGE';
const IMAGE_HEIGHT = 350;

interface Props {
  detailsStore: PropertySource;
  readOnly?: boolean;
  /** Without it, nothing can be changed. */
  onChange?: (change: Change) => unknown;
  /** Call it when a photo is chosen that takes a moment to be read, and the result in place of `onChange`. */
  beginChoice?: () => Props['onChange'];
  /** The user has submitted the last field. */
  onCommit?: () => unknown;
  /**
   * Used in read-only mode alone, where the attachment button sends the id of its action.
   */
  onRunAction?: (actionId: string) => unknown;
  onAnnotateImage?: (imageSource: ImageSrc) => unknown;
}

/** The title, the details and the photo of an observation. It changes nothing itself: its owner hears of each edit. */
export const ObservationForm = observer(function ObservationForm(props: Props) {
  // Without an explicit readOnly={false} the form is read-only, and it then reads other property
  // names than in edit mode: 'Title' in place of 'P_NAME', 'Details' in place of 'P_DESCRIPTION'.
  const { detailsStore, readOnly = true, onChange, onCommit, onRunAction } = props;
  const detailsField = useRef<TextFieldHandle>(null);
  const { loading, observation: texts } = serviceFactory.lang.ruk;

  // An undefined text means that there is no value to show yet: the field then shows the loading
  // label and is locked, so that the label can't be edited as if it were content. An empty text is
  // a value, passes the ?? and stays editable.
  const fieldProps = (prop: string) => {
    const text = textOf(detailsStore, prop);
    return {
      value: text ?? loading,
      disabled: readOnly || !onChange || text === undefined,
      onChangeText: (changed: string) => onChange?.({ prop, changed }),
    };
  };
  return (
    <View style={styles.form}>
      <EditField
        {...fieldProps(readOnly ? 'Title' : 'P_NAME')}
        placeholder={texts.title}
        returnKeyType="next"
        onSubmitEditing={() => detailsField.current?.setFocus()}
      />
      <EditField
        {...fieldProps(readOnly ? 'Details' : 'P_DESCRIPTION')}
        ref={detailsField}
        placeholder={texts.details}
        multiline
        autoGrow
        returnKeyType="default"
        onSubmitEditing={() => onCommit?.()}
      />
      {readOnly ? <AttachmentButton onPress={() => onRunAction?.('alias_OpenLatestFile')} /> : <Photo {...props} />}
    </View>
  );
});

const AttachmentButton = observer(function AttachmentButton({ onPress }: { onPress: () => unknown }) {
  const { getImageButton } = briefcaseStyles();
  return (
    <ThemedButton contextStyles={getImageButton} onPress={onPress}>
      <Glyph name="file-image" size={50} style={styles.attachmentIcon} />
      <PageText style={getImageButton.buttonText}>{serviceFactory.lang.ruk.observation.attachment}</PageText>
    </ThemedButton>
  );
});

const Photo = observer(function Photo({ detailsStore, onChange, beginChoice, onAnnotateImage }: Props) {
  const { width } = useWindowDimensions();
  const { uploadImage } = serviceFactory.lang.ruk.observation;
  const size = { width, height: IMAGE_HEIGHT };
  // Turns the picker's pair of data and type into a Change for the image property. The result is a
  // function even when there is no report, so a call without an owner's handler does nothing.
  const reportTo = (report: Props['onChange']) => (changed: string | undefined, mimeType: string) =>
    report?.({ prop: IMAGE_PROP_NAME, changed, mimeType });
  return (
    <>
      <PageText style={styles.label}>{uploadImage}</PageText>
      <ObservationImagePicker
        label={uploadImage}
        contextStyles={{ zuImage: { image: size, container: { ...size, ...styles.centred } } }}
        imageSrc={imageOf(detailsStore)}
        disabled={!onChange}
        onChangedImage={reportTo(onChange)}
        beginChoice={() => reportTo(beginChoice?.() ?? onChange)}
        onAnnotateImage={onAnnotateImage}
      />
    </>
  );
});

/**
 * Gives null unless the property holds a LargeProperty, so callers must handle a missing photo. A
 * value without a content type is shown as JPEG.
 */
export function imageOf(store: PropertySource) {
  const value = store.getProperty(IMAGE_PROP_NAME)?.value;
  if (!(value instanceof LargeProperty)) return null;
  return uiHelper.binaryDataAsUri(value.encodedData, value.contentType || 'image/jpeg');
}

const styles = StyleSheet.create({
  form: { paddingVertical: 8 },
  label: { marginHorizontal: 13, marginBottom: 8 },
  centred: { alignItems: 'center', justifyContent: 'center' },
  attachmentIcon: { color: '#0084ad', textAlign: 'center' },
});
