/*
 * Draws the themed phone icon from the inherited value and styles.
 */
import { PhoneActionIcon } from '@/components/kit';
import { themeComponent } from '@/core/theme/themeComponent';
import { ActionIconBuilder } from './ActionIconBuilder';
import { getActionIconStyles } from './getActionIconStyles';

export class PhoneIconBuilder extends ActionIconBuilder {
  override build() {
    return this.draw(ThemedPhoneActionIcon, this.buildProps());
  }
}

/**
 * Made once for the module; made within `build`, it would remount at each draw.
 */
const ThemedPhoneActionIcon = themeComponent(PhoneActionIcon, getActionIconStyles);
