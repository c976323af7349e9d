import { hasMembers } from '@/sdk/values/objects';

const MASK = '***';
const SECRET_NAME = /password|token|proofKey|secret|apiKey|authorization/i;
const ADDRESS = /\b([a-z][a-z\d+.-]{0,30}:\/\/)(?:[^\s"'/?#]*@)?([^\s"'/?#]*)([^\s"']*)/gi;
const SECRET_IN_TEXT = new RegExp(
  String.raw`((?:${SECRET_NAME.source})\w*(?:"\s*:\s*|=))("(?:[^"\\]|\\.)*"|[^\s&",{}[\]]+)`,
  'gi',
);

/** A copy that is fit for a log line: without passwords, tokens and proof keys, and with addresses cut to their host. */
export function maskSecrets(value: unknown): unknown {
  return mask(value, new Map());
}

function mask(value: unknown, copies: Map<object, unknown>): unknown {
  if (typeof value === 'string') return maskText(value, copies);
  if (!hasMembers(value) || value instanceof Date) return value;
  if (copies.has(value)) return copies.get(value);

  copies.set(value, '[circular]');
  const copy = Array.isArray(value) ? value.map((item) => mask(item, copies)) : maskMembers(value, copies);
  copies.set(value, copy);
  return copy;
}

function maskMembers(value: Record<string, unknown>, copies: Map<object, unknown>) {
  const members =
    value instanceof Error ? { ...membersOfError(value), ...Object.fromEntries(Object.entries(value)) } : value;
  // A record's property tells by its name or format that its value is a secret.
  const holdsSecret = [value.name, value.format].some((text) => typeof text === 'string' && SECRET_NAME.test(text));
  const isSecret = (name: string) => SECRET_NAME.test(name) || (holdsSecret && name === 'value');
  return Object.fromEntries(
    Object.entries(members).map(([name, member]) => [name, isSecret(name) ? MASK : mask(member, copies)]),
  );
}

const membersOfError = ({ name, message, stack, cause }: Error) => ({ name, message, stack, cause });

function maskText(text: string, copies: Map<object, unknown>) {
  const json = /^[{[]/.test(text) && parseOrNull(text);
  if (json) return JSON.stringify(mask(json, copies));
  return text
    .replace(ADDRESS, (_, scheme: string, host: string, rest: string) => scheme + host + (rest && `/${MASK}`))
    .replace(SECRET_IN_TEXT, `$1${MASK}`);
}

function parseOrNull(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return null;
  }
}
