import type { Logo } from '@/core/zucore';

/** A logo is a picture of the app or a tenant's address, which counts only if it names the scheme. */
export function sourceOfLogo(logo: Logo, scheme: 'http' | 'https') {
  if (typeof logo === 'string') return logo.includes(scheme) ? { uri: logo } : undefined;
  return logo ?? undefined;
}
