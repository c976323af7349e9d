export interface LoggedRequest {
  method: string;
  /** Decoded, without the query. */
  path: string;
  body: unknown;
  /** The name of the dialog that the path names. */
  dialog?: string;
  /** Absent while the answer is outstanding. */
  status?: number | 'cut';
}

/** A method and the end of a path, such as "PUT record" or "POST actions/open"; a "*" stands for any method or any one part. */
export type RequestFilter = string;

export function matchesFilter(filter: RequestFilter, { method, path }: LoggedRequest) {
  const [wantedMethod, end] = filter.split(' ');
  const wanted = end?.split('/').reverse() ?? [];
  const parts = path.split('/').reverse();
  return [method, '*'].includes(wantedMethod!) && wanted.every((part, index) => part === '*' || part === parts[index]);
}
