/*
 * Sets the form in a page container and offers the cancel button unless `isCancellable` is false.
 */
import { PageContainer } from '@/components/platform/page/PageContainer';
import { TransitionProgressForm, type TransitionProgressFormProps } from './TransitionProgressForm';

type Props = Omit<TransitionProgressFormProps, 'isCancelable'> & { isCancellable?: boolean };

export function TransitionProgressPanel({ isCancellable = true, onCancel, ...form }: Props) {
  // Drops the press event, and lets the button do nothing when there is no `onCancel`.
  const handleCancel = () => onCancel?.();
  return (
    <PageContainer>
      <TransitionProgressForm {...form} isCancelable={isCancellable} onCancel={handleCancel} />
    </PageContainer>
  );
}
