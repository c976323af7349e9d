import { fireEvent, screen } from '@testing-library/react-native';
import type { ChartLibrary, ChartSurfaceProps } from '@/device/chart/types';
import { letAnswersArrive } from '@test/time/letAnswersArrive';

const ChartSurface = jest.fn((_props: ChartSurfaceProps) => null);

export const chartLibrary: ChartLibrary = { load: async () => ({ ChartSurface }), notice: 'No chart' };

/** Gives the chart on the screen a size, and completes with what it is drawn from. */
export async function drawnChart() {
  await letAnswersArrive();
  const picture = screen.queryByRole('meter') ?? screen.getByRole('img');
  fireEvent(picture, 'layout', { nativeEvent: { layout: { width: 400, height: 300 } } });
  return ChartSurface.mock.lastCall![0];
}
