/*
 * Asks in a prompt whether to delete, with a button for each answer. It keeps no state of its own:
 * it stands for as long as its owner renders it, so the owner has to take it away in both
 * callbacks. Dismissing the prompt and pressing the cancel button call the same one.
 */
import { View } from 'react-native';
import { ThemedButton } from '@/components/platform/buttons/ThemedButton';
import { serviceFactory } from '@/core/services/serviceFactory';
import { buttonRow } from './pages/buttonRow';
import { ThemedPrompt } from './ThemedPrompt';

/** A tap beside the question counts as "Cancel". */
export function DeleteQuestion({ onDelete, onCancel }: { onDelete: () => void; onCancel: () => void }) {
  // The texts are read while rendering, not when the module loads.
  const { generic } = serviceFactory.lang;
  return (
    <ThemedPrompt title={generic.deleteTitle} message={generic.deleteConfirmation} onDismiss={onCancel}>
      <View style={{ flexDirection: 'row' }}>
        <ThemedButton
          buttonText={generic.cancel}
          contextStyles={{ buttonType: 'secondary', button: { ...buttonRow.textButton, marginRight: 10 } }}
          onPress={onCancel}
        />
        <ThemedButton buttonText={generic.delete} contextStyles={{ button: buttonRow.textButton }} onPress={onDelete} />
      </View>
    </ThemedPrompt>
  );
}
