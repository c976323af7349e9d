/*
 * Draws the themed web icon; the inherited `buildProps` supplies the value as text.
 */
import { WebActionIcon } from '@/components/kit';
import { themeComponent } from '@/core/theme/themeComponent';
import { ActionIconBuilder } from './ActionIconBuilder';
import { getActionIconStyles } from './getActionIconStyles';

export class WebIconBuilder extends ActionIconBuilder {
  override build() {
    return this.draw(ThemedWebActionIcon, this.buildProps());
  }
}

/**
 * Stays outside `build`, because React remounts a component whose type changes.
 */
const ThemedWebActionIcon = themeComponent(WebActionIcon, getActionIconStyles);
