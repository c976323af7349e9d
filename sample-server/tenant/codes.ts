/*
 * Holds the codes that rows, field choices and launchers share, so that a plant, priority or
 * status is written the same way wherever it is used.
 */
import { code } from '../declare';

export const plants = {
  harbour: code('HAR', 'Harbour Refinery'),
  north: code('NOR', 'North Water Works'),
  valley: code('VAL', 'Valley Power Station'),
};

export const priorities = {
  low: code('3', 'Low'),
  normal: code('2', 'Normal'),
  urgent: code('1', 'Urgent'),
};

export const statuses = {
  open: code('OPEN', 'Open'),
  started: code('STARTED', 'In progress'),
  completed: code('DONE', 'Completed'),
};
