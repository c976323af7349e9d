/*
 * Lays out the fetched statistics as a table of texts, one row per statistic and one cell per
 * column of the list. The store's statistics form decides whether anything is shown, and closing
 * sets it back to null.
 */
import { serviceFactory } from '@/core/services/serviceFactory';
import { formatPropertyForRead } from '@/core/uiHelper/formatting';
import { engineComponentFactory } from '@/quarl/engine/engineComponentFactory';
import type { Record as DataRecord, PropertyDef } from '@/sdk';
import { ListEngineComponent } from './ListEngineComponent';

/** Shows the statistics of a list's columns, once "#calculateStatistics" has fetched them. */
export class ColumnStatisticsView extends ListEngineComponent {
  render() {
    const store = this.listStore;
    if (!store?.calculateStatisticsFormStore) return null;
    const { dialog } = store;
    const { columns } = dialog.view;
    const rows = store.calculateStatisticsFormStore.records.map((statistic) => ({
      id: statistic.id,
      record: columns.map(({ propertyName }) => textOf(statistic, propertyName, dialog.propDefAtName(propertyName))),
    }));
    const Statistics = engineComponentFactory.getPlatformComponent('calculateStatistics');
    return (
      <Statistics
        {...this.resolveProperties()}
        title={serviceFactory.lang.searchSort.calculateSattisticsTitle}
        columns={columns}
        rows={rows}
        onCancel={this.close}
      />
    );
  }

  /**
   * An arrow function keeps `this` when the platform component calls it.
   */
  private readonly close = () => this.listStore?.setCalculateStatisticsFormStore(null);
}

function textOf(statistic: DataRecord, propertyName: string, definition?: PropertyDef) {
  const property = statistic.propAtName(propertyName);
  if (!property) return '';
  const { value } = property;
  const text = typeof value === 'string' || typeof value === 'number' ? String(value) : formatPropertyForRead(property);
  // This comes before the count, so even a count of 12 shows as '**' in a password column.
  if (definition?.isPasswordType) return value ? text.replace(/./g, '*') : '';
  // A count of dates or amounts is no date or amount.
  if (statistic.id.toLowerCase() === 'count') return text;
  // Any other statistic is formatted like the column's own values.
  return formatPropertyForRead(property, definition);
}
