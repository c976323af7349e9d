import type * as wire from '../../src/sdk/wire';
import { tag } from '../tag';
import type { Answer } from './route';

export const json = (body: unknown, status = 200): Answer => ({
  status,
  headers: { 'Content-Type': 'application/json; charset=utf-8' },
  body: JSON.stringify(body),
});

export const arrayResult = <Item>(items: Item[]) =>
  json({ type: tag('ArrayResult'), arrayResult: items } satisfies wire.ArrayResult<Item>);
