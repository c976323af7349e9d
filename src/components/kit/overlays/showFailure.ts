import { alert } from '@/device/alert';

/** The kit has no page to report to, so it tells the user itself. */
export function showFailure(title: string, error: unknown) {
  const { message } = Object(error);
  void alert.show(title, typeof message === 'string' ? message : undefined);
}
