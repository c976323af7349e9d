/** Asks the geocoding or the directions service. Their address and key are settings of the build. */
export async function askMapService<Answer>(
  service: 'geocode' | 'directions',
  question: Record<string, string>,
  options: Record<string, string> = {},
): Promise<Answer> {
  // `||` also replaces an empty setting with the public address, whereas the key falls back only
  // when it is unset.
  const baseUrl = process.env.EXPO_PUBLIC_MAP_SERVICES_URL || 'https://maps.googleapis.com';
  const key = process.env.EXPO_PUBLIC_MAP_SERVICES_KEY ?? '';
  // The order of the spreads is the order in the query, and a later entry wins over an earlier one
  // of the same name. Values are escaped, names are sent as they are.
  const query = Object.entries({ ...question, key, ...options })
    .map(([name, value]) => `${name}=${encodeURIComponent(value)}`)
    .join('&');
  const response = await fetch(`${baseUrl}/maps/api/${service}/json?${query}`);
  return response.json();
}

/**
 * Both members may be absent; `serviceFailure` then shows an empty message.
 */
export interface ServiceAnswer {
  status?: string;
  error_message?: string;
}

export const serviceFailure = ({ status, error_message: message = '' }: ServiceAnswer) =>
  `zucore::mapHelper: Status: ${status} \r\n Message: ${message}`;
