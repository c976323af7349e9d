export interface RouteParams {
  route?: string;
  workbenchId?: string;
  dialogId?: string;
}

/** Ids come from the server and may hold a slash, so each one is escaped. */
export const pathTo = (route: string, ...ids: string[]) => `/${[route, ...ids].map(encodeURIComponent).join('/')}`;

/** Reads "/route/workbenchId/dialogId"; further segments are allowed. */
export function paramsOf(path: string): RouteParams {
  const [route, workbenchId, dialogId] = path.split('/').filter(Boolean).map(decode);
  return { route, workbenchId, dialogId };
}

function decode(segment: string) {
  try {
    return decodeURIComponent(segment);
  } catch {
    return segment;
  }
}
