import type { Column } from '@/sdk';
import type { PlatformProps } from './PlatformProps';

export interface StatisticsProps extends PlatformProps {
  title: string;
  columns: readonly Column[];
  /** One for each statistic, with a text for each column. */
  rows: readonly { id: string; record: readonly string[] }[];
  onCancel: () => void;
}
