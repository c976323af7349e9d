/*
 * Turns an action and its children into a menu, with the action's own menu settings overriding the
 * defaults.
 */
import type * as wire from '../../src/sdk/wire';
import type { Action } from '../declare';
import { tag } from '../tag';

export const toMenu = ({ id, label, menu, children = [] }: Action): wire.Menu => ({
  type: tag('Menu'),
  id,
  actionId: id,
  label,
  visible: true,
  modes: ['READ', 'WRITE'],
  children: children.map(toMenu),
  ...menu,
});
