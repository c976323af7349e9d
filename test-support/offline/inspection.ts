import {
  details,
  field,
  type Fields,
  form,
  offlineLauncher,
  open,
  type Outcome,
  Refusal,
  type Row,
} from '../../sample-server/declare';

/**
 * A form in two parts, or three if it has `further` fields, each saved by itself. The first write into an opened form
 * makes one of the `reports`.
 */
export const inspectionLauncher = (reports: Row[], onSaved?: () => Outcome, further?: Fields) =>
  offlineLauncher('Inspect', () => {
    const report: Row = { id: 'null', place: '', result: '', photo: null };
    const part = (name: string, fields: Fields) => {
      let isSaved = false;
      return details({
        name,
        mode: 'WRITE',
        fields,
        row: report,
        check() {
          if (isSaved) throw new Refusal('This part has been saved');
        },
        onSaved() {
          isSaved = true;
          if (!reports.includes(report)) reports.push(report);
          return onSaved?.();
        },
      });
    };
    const general = part('General', { place: field.text('Place') });
    const result = part('Result', { result: field.text('Result'), photo: field.picture('Photo') });
    const children = further ? [general, result, part('Further', further)] : [general, result];
    return open(form({ name: 'Inspection', title: 'Inspection', children }));
  });
