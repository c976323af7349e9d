/*
 * Draws a pressable tool from a glyph or a picture, with an optional label before or after it, and
 * reports each press with the tool's own id, icon and label. The colours and sizes come from the
 * theme's tool styles, which `iconStyles` can override for the glyph. The one piece of state is
 * which of two icons is on show.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { Image, Pressable, Text, type TextStyle, View } from 'react-native';
import { Icon } from '@/components/kit';
import { getActionToolStyles } from './getActionToolStyles';

export const LABEL_PLACEMENT_PRE = 'pre';
export const LABEL_PLACEMENT_POST = 'post';
export const LABEL_PLACEMENT_NONE = 'none';

/** What a pressed tool reports. */
export interface ToolAction {
  id: string;
  icon?: string;
  label?: string;
  /**
   * `ActionTool` leaves this out; the tap tool fills it with the id of the chosen action.
   */
  defaultActionId?: string;
}

export interface ActionToolProps {
  id?: string;
  /** The name of an icon, or the address of an image. */
  icon?: string;
  /** Shown in place of `icon` after every other press. */
  toggleIcon?: string;
  imageURL?: string;
  iconStyles?: TextStyle;
  label?: string;
  /**
   * With the default of none, the label is not drawn, but it is still spoken and reported.
   */
  labelPlacement?: typeof LABEL_PLACEMENT_PRE | typeof LABEL_PLACEMENT_POST | typeof LABEL_PLACEMENT_NONE;
  /** The name in words of a tool without a label. */
  accessibleName?: string;
  highlightAction?: boolean;
  onAction?: (action: ToolAction) => void;
}

export const ActionTool = observer(function ActionTool({
  id = '',
  icon,
  toggleIcon,
  imageURL,
  iconStyles,
  label = '',
  labelPlacement = LABEL_PLACEMENT_NONE,
  accessibleName,
  highlightAction,
  onAction,
}: ActionToolProps) {
  // Flips by presses alone and is not derived from the props, so the owner's state has no say in
  // it.
  const [showAltIcon, setShowAltIcon] = useState(false);
  const styles = getActionToolStyles().actionTool;
  // An `icon` such as 'menu' is drawn as a glyph, and `imageURL` is then ignored. One that starts
  // with 'http' leaves the glyph undefined and becomes the picture's address; without an `icon`,
  // `imageURL` does.
  const glyph = icon?.startsWith('http') ? undefined : icon;
  const uri = glyph ? undefined : icon || imageURL;
  const text = <Text style={styles.labelStyle}>{label}</Text>;

  const handlePress = () => {
    // Reports `icon` as it was given, even while `toggleIcon` is on show.
    onAction?.({ id, icon, label });
    if (icon && toggleIcon) setShowAltIcon(!showAltIcon);
  };

  // The spoken name falls back from the label to `accessibleName`, then to the glyph's name with
  // spaces ('arrow-expand-all' is read as 'arrow expand all'), and last to the id.
  return (
    <Pressable
      role="button"
      aria-label={label || accessibleName || glyph?.replaceAll('-', ' ') || id}
      onPress={handlePress}
      style={({ pressed }) => [styles.actionButton, pressed && { opacity: 0.5 }]}
    >
      <View
        style={[
          styles.actionButtonContainer,
          { gap: styles.iconLabelSeparator },
          highlightAction && styles.highlightedActionButtonContainer,
        ]}
      >
        {labelPlacement === LABEL_PLACEMENT_PRE && text}
        {glyph ? (
          <Icon
            name={(showAltIcon && toggleIcon) || glyph}
            size={styles.iconStyle.height}
            contextStyles={{ icon: { color: styles.labelStyle.color, ...iconStyles } }}
          />
        ) : null}
        {uri ? <Image source={{ uri }} style={styles.iconStyle} /> : null}
        {labelPlacement === LABEL_PLACEMENT_POST && text}
      </View>
    </Pressable>
  );
});
