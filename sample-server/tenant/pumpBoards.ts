/*
 * Arranges a few small dialogs about one pump into forms, each for a different job and layout. The
 * dialogs are created once per call of pumpBoardLaunchers, and the boards pick from that one set,
 * so a dialog that appears on several boards is the same object with the same row. Forms are put
 * together only when a launcher runs.
 */
import { action, details, field, form, launcher, open, refresh } from '../declare';

/** The records of the feed water pump, arranged for each job around it: one form in every layout. */
export function pumpBoardLaunchers() {
  const { nameplate, readings, service, spares, safety, supplier } = createPumpViews();
  // The children are listed in the order in which the form receives them, and their number goes
  // with the layout: four for the square of four boxes, three for each of the THREE_ONE layouts.
  const boards = [
    { title: 'Daily Round', layout: 'TOP_DOWN', children: [readings, safety] },
    { title: 'Pump Overview', layout: 'THREE_ONE_OVER', children: [nameplate, readings, service] },
    { title: 'Service Plan', layout: 'THREE_ONE_UNDER', children: [service, spares, safety] },
    { title: 'Inspection', layout: 'THREE_ONE_LEFT', children: [readings, nameplate, safety] },
    { title: 'Parts Order', layout: 'THREE_ONE_RIGHT', children: [nameplate, supplier, spares] },
    { title: 'Control Room', layout: 'FOUR_BOX_SQUARE', children: [nameplate, readings, service, safety] },
    { title: 'Pump File', layout: 'TABS', children: [nameplate, readings, service, spares, safety, supplier] },
    { title: 'Overhaul', layout: 'TOP_DOWN', children: [service, spares, safety, supplier] },
  ];
  // Only the first space is removed, which is enough for titles of one or two words: 'Daily Round'
  // becomes DailyRound. The board is spread after the name, so a board with a name of its own
  // would keep it.
  return boards.map((board) =>
    launcher(board.title, () => open(form({ name: board.title.replace(' ', ''), ...board }))),
  );
}

/**
 * The views about the pump share the record id P-101, while the supplier has its own.
 */
function createPumpViews() {
  const nameplate = details({
    name: 'PumpNameplate',
    title: 'Nameplate',
    fields: { tag: field.text('Tag', { isReadOnly: true }), name: field.text('Name'), built: field.text('Built') },
    row: { id: 'P-101', tag: 'P-101', name: 'Feed water pump', built: '2009' },
  });
  // This action has an id and a label but no handler, unlike the others here.
  const readings = details({
    name: 'PumpReadings',
    title: 'Readings',
    fields: { pressure: field.decimal('Pressure (bar)'), flow: field.integer('Flow (m³/h)') },
    row: { id: 'P-101', pressure: 12.4, flow: 86 },
    actions: [action('#refresh', 'Refresh')],
  });
  // The supplier is declared further down. That works because the handler reads it only when the
  // action runs, after this function has finished; using it directly in this call would throw.
  const service = details({
    name: 'PumpService',
    title: 'Service',
    fields: { task: field.text('Next task'), due: field.date('Due') },
    row: { id: 'P-101', task: 'Replace shaft seal', due: '2027-02-01' },
    actions: [action('supplier', 'Contact Supplier', () => open(supplier))],
  });
  const spares = details({
    name: 'PumpSpares',
    title: 'Spare Parts',
    fields: { part: field.text('Part'), stock: field.integer('In stock') },
    row: { id: 'P-101', part: 'Seal kit 45 mm', stock: 3 },
    actions: [
      action('take', 'Take One', ({ rows }) => {
        // Stock stops at zero: 3 becomes 2, and 0 stays 0 rather than turning into -1. Number also
        // makes an empty stock count as 0.
        for (const row of rows) row.stock = Math.max(0, Number(row.stock) - 1);
        return refresh();
      }),
    ],
  });
  const safety = details({
    name: 'PumpSafety',
    title: 'Safety',
    fields: { hazard: field.text('Hazard'), needsPermit: field.boolean('Permit needed') },
    row: { id: 'P-101', hazard: 'Hot water, 140 °C', needsPermit: true },
  });
  const supplier = details({
    name: 'PumpSupplier',
    title: 'Supplier',
    fields: { company: field.text('Company'), phone: field.phone('Phone') },
    row: { id: 'S-7', company: 'Northfield Pumps', phone: '+1 555 0142' },
  });
  return { nameplate, readings, service, spares, safety, supplier };
}
