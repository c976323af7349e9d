/*
 * Chooses a text and a font by the type of the dialog's view and draws them with the platform's
 * text component. Without a dialog it draws nothing.
 */
import { rootStore } from '@/core/stores/rootStore';
import { EngineComponent } from '@/quarl/engine/EngineComponent';
import { engineComponentFactory } from '@/quarl/engine/engineComponentFactory';
import { engineConstants } from '@/quarl/engine/engineConstants';
import { engineStyleUtils } from '@/quarl/engine/engineStyleUtils';
import { type DialogView, TypeNames } from '@/sdk';

/** A text in the font of labels: its own value, or else a property's label or a column's heading. */
export class LabelNode extends EngineComponent<{ propertyName?: string; value?: string | number | boolean }> {
  static displayName = engineConstants.component.name.label;
  static hidesByAssert = false;
  static keepsNoState = () => true;

  render() {
    const view = this.dialogStore?.dialog.view;
    if (!view) return null;
    // `value` and `propertyName` are taken out here so that they do not reach the platform's text.
    const { value, propertyName, style, ...props } = this.resolveProperties();
    const { fonts } = rootStore.themeStore.getSanitizedTheme();
    const font = view.type === TypeNames.ListTypeName ? fonts.compactListColNLabel : fonts.detailsLabel;
    // A falsy value gives way to the label. The node's own `propertyName` goes before the property
    // of the surrounding scope.
    const text = value || labelOf(view, propertyName ?? this.engineContext.scopeManager.scopedProperty?.name);
    const Text = engineComponentFactory.getPlatformComponent('text');
    // The node's style is combined after the font. Objects, and null, which `typeof` also calls an
    // object, are drawn as an empty text, as is undefined.
    return (
      <Text {...props} style={engineStyleUtils.combineStyles(font, style)}>
        {typeof text === 'object' ? '' : String(text ?? '')}
      </Text>
    );
  }
}

/**
 * Details look up a label and lists a column's heading. Other views, and names that are not found,
 * give undefined.
 */
function labelOf(view: DialogView, name = '') {
  if (view.type === TypeNames.DetailsTypeName) return view.getLabelForProperty(name)?.value;
  return view.type === TypeNames.ListTypeName ? view.getColumnAt(name)?.heading : undefined;
}
