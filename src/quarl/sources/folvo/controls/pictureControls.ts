/*
 * Converts images, buttons and signatures, which share one set of picture styles measured from the
 * control's place. An image or signature becomes a property node or a plain image node, depending
 * on its binding and, for images, its URL. A button wraps its image node in an action. An image
 * node without a URL draws a transparent pixel.
 */
import { imagePickerMenuIds } from '@/core/constants';
import type { QuarlNodeData } from '@/quarl/document/types';
import { when } from '@/quarl/sources/folvo/when';
import type { FolvoControl, OwnStyles } from './FolvoControl';

const actionPrefix = 'brisvane:action:name:';
const transparentPixel = 'data:image/gif;base64,R0lGODlhAQABAIAAAAAAAP///yH5BAEAAAAALAAAAAABAAEAAAIBRAA7';

export function imageControl(control: FolvoControl) {
  const own = imageStyles(control);
  // A URL wins over the binding here: an image with both is drawn as a picture, not as a property.
  const showsProperty = control.binding && !control.element.valueAt('URL');
  return showsProperty ? control.asProperty(own) : control.boxAround(imageNode(control, own), own);
}

/** A picture that performs the action it is bound to. */
export function buttonControl(control: FolvoControl) {
  const own = imageStyles(control);
  const image = imageNode(control, own);
  const picture = control.boxAround(image, own);
  if (!control.binding) return picture;
  // The prefix is cut off by its length alone, so the binding must begin with it:
  // 'brisvane:action:name:Approve' leaves 'Approve'.
  const action = { id: control.binding.slice(actionPrefix.length), type: 'custom', children: [image] };
  const button = control.boxAround({ action }, { box: { ...own.box, cursor: 'pointer' } });
  // Without the permission, reading shows the same picture with no action around it.
  return control.element.isTrue('EnabledInReadMode') ? button : when('$dialog.isReadMode', picture, button);
}

export function signatureCaptureControl(control: FolvoControl) {
  const { element } = control;
  const backgroundColor = element.color('BackgroundColor');
  const own = {
    ...pictureStyles(control, {
      signatureStyle: { ...frameOf(control), backgroundColor, lineColor: element.color('LineColor') },
      actionOverrides: { [imagePickerMenuIds.display]: 'true', [imagePickerMenuIds.signature]: 'true' },
    }),
    style: { backgroundColor },
  };
  return control.binding ? control.asProperty(own) : control.boxAround(imageNode(control, own), own);
}

const imageNode = (control: FolvoControl, own: OwnStyles): QuarlNodeData => ({
  image: { source: control.element.valueAt('URL') ?? transparentPixel, ...control.styles(own) },
});

function imageStyles(control: FolvoControl) {
  // An allowed action gets undefined, and `perform` strips such keys from the finished document,
  // so allowing leaves no override instead of writing 'true'.
  const offUnless = (permission: string) => (control.element.isTrue(permission) ? undefined : 'false');
  return pictureStyles(control, {
    actionOverrides: {
      [imagePickerMenuIds.display]: 'true',
      [imagePickerMenuIds.annotate]: offUnless('AllowAnnotations'),
      [imagePickerMenuIds.import]: offUnless('AllowPicker'),
      [imagePickerMenuIds.takePhoto]: offUnless('AllowPickOptions'),
    },
  });
}

/**
 * The caller's `xStyle` comes last and replaces an entry of the same name as a whole. The icon
 * takes the smaller side: 40 in a place of 200 by 40.
 */
function pictureStyles(control: FolvoControl, xStyle: object): OwnStyles {
  const { width, height } = control.place;
  return {
    box: { justifyContent: 'center' },
    xStyle: {
      container: { ...control.container, display: 'flex', flexGrow: 1, flexDirection: 'row', justifyContent: 'center' },
      icon: { fontSize: Math.min(width, height), opacity: 0.2 },
      image: frameOf(control),
      ...xStyle,
    },
  };
}

const frameOf = ({ place }: FolvoControl) => ({
  'flex-direction': 'column',
  'flex-shrink': 1,
  overflow: 'hidden',
  resizeMode: 'contain',
  objectFit: 'contain',
  width: place.width,
  height: place.height,
});
