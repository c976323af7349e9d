/*
 * Draws the themed mail icon from the value and styles of the base class, in read mode too, as no
 * change handler is asked for.
 */
import { EmailActionIcon } from '@/components/kit';
import { themeComponent } from '@/core/theme/themeComponent';
import { ActionIconBuilder } from './ActionIconBuilder';
import { getActionIconStyles } from './getActionIconStyles';

export class EmailIconBuilder extends ActionIconBuilder {
  override build() {
    return this.draw(ThemedEmailActionIcon, this.buildProps());
  }
}

const ThemedEmailActionIcon = themeComponent(EmailActionIcon, getActionIconStyles);
