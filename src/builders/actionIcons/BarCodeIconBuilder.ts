import { BarCodeActionIcon } from '@/components/kit';
import { themeComponent } from '@/core/theme/themeComponent';
import { ActionIconBuilder } from './ActionIconBuilder';
import { getActionIconStyles } from './getActionIconStyles';

/** A scanned code becomes the property's value, the same way as a typed text. */
export class BarCodeIconBuilder extends ActionIconBuilder {
  override build() {
    const { subject } = this;
    return this.draw(ThemedBarCodeActionIcon, { ...this.buildProps(), subject, onChange: this.getChangeHandler() });
  }
}

const ThemedBarCodeActionIcon = themeComponent(BarCodeActionIcon, getActionIconStyles);
