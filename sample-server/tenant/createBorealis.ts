import type { Tenant } from '../declare';
import { createPlantData } from './createPlantData';
import { equipmentLaunchers } from './equipment';

/** A second tenant: it has colours of its own, and lets nobody save a password. */
export const createBorealis = (): Tenant => ({
  id: 'borealis',
  name: 'Borealis Energy',
  users: [{ id: 'bo', password: 'Secret-2' }],
  capabilities: {
    savePasswordAllowed: false,
    defaultBrandingLoginJSON: JSON.stringify({ backgroundColor: '#d7efe3' }),
  },
  properties: { brandingLauncherJSON: JSON.stringify({ backgroundColor: '#eaf6ef' }) },
  documents: new Map(),
  workbenches: [{ id: 'operations', name: 'Operations', launchers: equipmentLaunchers(createPlantData()) }],
});
