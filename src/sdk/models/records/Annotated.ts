/*
 * Answers questions of appearance from a list of named annotations that a subclass passes to the
 * constructor. The getters search that list at each call, through valueOf for a text and isOn for
 * a switch, and nothing is cached.
 */
import type * as wire from '@/sdk/wire';

export type Annotation = Pick<wire.Annotation, 'name' | 'value'>;

/**
 * Shared by its holders, so it must not be changed in place: an entry added here would show on all
 * of them.
 */
export const NO_ANNOTATIONS: Annotation[] = [];

/** How the server wants a record or a property to look. */
export abstract class Annotated {
  constructor(readonly annotations: Annotation[]) {}

  get foregroundColor() {
    return valueOf(this, 'FGND_COLOR');
  }

  get backgroundColor() {
    return valueOf(this, 'BGND_COLOR');
  }

  /** Shown in place of the value. */
  get overrideText() {
    return valueOf(this, 'OVRD_TEXT');
  }

  get tipText() {
    return valueOf(this, 'TIP_TEXT');
  }

  get imageName() {
    return valueOf(this, 'IMAGE_NAME');
  }

  get isBoldText() {
    return isOn(this, 'BOLD_TEXT');
  }

  get isItalicText() {
    return isOn(this, 'ITALIC_TEXT');
  }

  get isUnderline() {
    return isOn(this, 'UNDERLINE');
  }

  /**
   * Without an IMAGE_PLACEMENT annotation this and the other placement tests are all false; no
   * default is assumed.
   */
  get isPlacementCenter() {
    return valueOf(this, 'IMAGE_PLACEMENT') === 'CENTER';
  }

  get isPlacementLeft() {
    return valueOf(this, 'IMAGE_PLACEMENT') === 'LEFT';
  }

  get isPlacementRight() {
    return valueOf(this, 'IMAGE_PLACEMENT') === 'RIGHT';
  }

  get isPlacementUnder() {
    return valueOf(this, 'IMAGE_PLACEMENT') === 'UNDER';
  }

  get isPlacementStretchUnder() {
    return valueOf(this, 'IMAGE_PLACEMENT') === 'STRETCH_UNDER';
  }
}

/**
 * Where a name occurs twice, the later annotation wins.
 */
function lastNamed({ annotations }: Annotated, name: wire.AnnotationName) {
  let found: Annotation | undefined;
  for (const annotation of annotations) if (annotation.name === name) found = annotation;
  return found;
}

const valueOf = (annotated: Annotated, name: wire.AnnotationName) => lastNamed(annotated, name)?.value;

/**
 * Being present is enough: a missing or empty value counts as on, and only the exact text "false"
 * turns it off.
 */
function isOn(annotated: Annotated, name: wire.AnnotationName) {
  const annotation = lastNamed(annotated, name);
  return annotation !== undefined && annotation.value !== 'false';
}
