import type { Session } from '@/sdk';

/** Tells users apart, also those of other tenants. */
export const userKeyOf = ({ tenantId, userId }: Session) => JSON.stringify([tenantId, userId]);
