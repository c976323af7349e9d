import { MULTI_SELECT_WIDTH, ROW_HEIGHT } from './gridSizes';

/** The grid's layout. The same key of `zuTableGridStyles` is laid over it. */
export const zuTableGridStructure = () =>
  ({
    zuTableGrid: { flex: 1 },
    zuTableGridLabel: { flexDirection: 'row' },
    zuTableGridLabelText: { flex: 1 },
    zuTableGridStickySeparator: { position: 'absolute', top: 0, bottom: 0, left: '100%' },
    zuDataTableRow: { flexDirection: 'row', height: ROW_HEIGHT },
    zuDataTableCell: { flexDirection: 'row', height: ROW_HEIGHT },
    zuTableHeaderContentContainer: { flexDirection: 'row', height: ROW_HEIGHT, overflow: 'hidden' },
    zuDataTableHeaderText: { flexGrow: 1, flexShrink: 1 },
    zuDataTableHeaderMenu: { minWidth: 44, minHeight: 44, justifyContent: 'center' },
    zuTableGridMultiSelectContainer: { width: MULTI_SELECT_WIDTH, alignItems: 'center', justifyContent: 'center' },
    zuDataTableGhostColumn: { position: 'absolute', top: 0, bottom: 0, zIndex: 100_000_000, pointerEvents: 'none' },
    zuDataTablePreloader: { position: 'absolute', top: 0, right: 0, bottom: 0, left: 0 },
    zuSelectionStatusTray: { container: { flexDirection: 'row' }, icon: { alignContent: 'flex-end' } },
    zuSelectionStatusText: { flex: 1 },
  }) as const;
