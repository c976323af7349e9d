/*
 * Plays the part of the SDK: it catches the listener that the indicator registers, hands it
 * events, and looks at the button and at the call that a press causes.
 */
import { act, render, screen, userEvent } from '@testing-library/react-native';
import { pageController } from '@/core/zucore';
import { Brisvane, ClientEventType } from '@/sdk';
import { openDialog } from '@test/app/openDialog';
import { details } from '../../../../sample-server/declare';
import { SdkBusyIndicator } from './SdkBusyIndicator';

test('"Cancel" shows only while the work offers it, and tells the SDK to stop', async () => {
  const { uiStore } = await openDialog(details({ name: 'Pump', fields: {}, row: { id: 'P1' } }));
  const listen = jest.spyOn(Brisvane, 'addClientListener');
  const trigger = jest.spyOn(Brisvane, 'triggerLoaderEvent').mockResolvedValue(null);
  // Takes the listener registered last, so it works only after the indicator is rendered. `act`
  // lets the drawing finish before the next check.
  const report = (eventType: ClientEventType, message: string) =>
    act(() => listen.mock.lastCall![0]({ eventType, message }));
  // Without this the indicator would draw nothing and drop the messages.
  pageController.setGloballyBusy('page', uiStore);
  render(<SdkBusyIndicator dialogId="page" uiStore={uiStore} />);
  expect(screen.queryByRole('button')).toBeNull();

  report(ClientEventType.MESSAGEWITHCANCELOPTION, 'Downloading pumps');
  expect(screen.getByText('Downloading pumps')).toBeVisible();
  await userEvent.press(screen.getByRole('button', { name: 'Cancel' }));
  // Comparing the whole list of calls also shows that one press makes just one call.
  expect(trigger.mock.calls).toEqual([['acme', 'ann', 'cancelOfflineCrawling']]);

  // A plain message takes the offer back although the dialog is still busy.
  report(ClientEventType.MESSAGE, 'Saving');
  expect(screen.queryByRole('button')).toBeNull();
});
