import { TextFieldBuilder } from './TextFieldBuilder';
import { TextLabelBuilder } from './TextLabelBuilder';

/** A text is typed; a coded value, which no typed text can stand for, is only shown. There is no list yet. */
export class DropDownBuilder extends TextFieldBuilder {
  override build() {
    if (!this.data.propDef?.isObjRefType) return super.build();
    return new TextLabelBuilder().setDialogProps(this.data).setProps(this.props).build();
  }
}
