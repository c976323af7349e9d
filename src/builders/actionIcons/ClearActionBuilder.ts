import { Icon } from '@/components/kit';
import { serviceFactory } from '@/core/services/serviceFactory';
import { themeComponent } from '@/core/theme/themeComponent';
import { LargeProperty } from '@/sdk';
import { ActionIconBuilder } from './ActionIconBuilder';
import { getActionIconStyles } from './getActionIconStyles';

/** Empties the value. It is dimmed while there is none, and missing where nothing can be changed. */
export class ClearActionBuilder extends ActionIconBuilder {
  override build() {
    if (!this.getChangeHandler()) return null;
    const { label, property } = this.data;
    const { contextStyles } = this.buildProps();
    const value = property?.value ?? '';
    const isEmpty = value instanceof LargeProperty ? value.isLoaded && !value.encodedData : value === '';
    if (isEmpty) contextStyles.container.opacity = 0.4;
    const { clear } = serviceFactory.lang.controls;
    return this.draw(ThemedIcon, {
      name: 'close-circle',
      'aria-label': label ? `${clear}: ${label}` : clear,
      disabled: isEmpty,
      onPress: () => this.clear(),
      contextStyles,
    });
  }

  /** Only with a MIME type does the emptiness of a large property reach the server. */
  private clear() {
    const { property, propDef, onValueChangeHandler } = this.data;
    const mimeType = propDef?.isLargePropertyType ? propDef.contentType || 'image/jpeg' : undefined;
    if (property?.name) onValueChangeHandler?.(property.name, null, mimeType);
  }
}

const ThemedIcon = themeComponent(Icon, getActionIconStyles);
