import type { Tenant } from '../declare';
import { createPlantData, type PlantData } from './createPlantData';
import { drillLaunchers } from './drills';
import { equipmentLaunchers, plantLaunchers } from './equipment';
import { inspectionLaunchers } from './inspections';
import { libraryLaunchers } from './library';
import { markupLaunchers } from './markup/markupLaunchers';
import { roundLaunchers } from './rounds';
import { sampleLaunchers } from './samples';
import { pumpBoardLaunchers } from './pumpBoards';
import { storesLaunchers } from './stores';
import { surveyLaunchers } from './surveys';
import { technicianLaunchers } from './technicians';
import { workOrderLaunchers } from './workOrders';

/** A company that maintains a refinery, a water works and a power station. */
export function createAcme(): Tenant & { data: PlantData } {
  const data = createPlantData();
  return {
    id: 'acme',
    name: 'Acme Plant Services',
    data,
    users: [
      { id: 'ann', password: 'Secret-1' },
      { id: 'omar', password: 'Secret-1', passwordState: 'expiring' },
      { id: 'mei', password: 'Secret-1', passwordState: 'expired' },
    ],
    capabilities: { savePasswordAllowed: true },
    properties: { currencySymbol: '$', clientTimeoutMinutes: '60' },
    documents: new Map(),
    workbenches: [
      {
        id: 'maintenance',
        name: 'Maintenance',
        launchers: [
          ...workOrderLaunchers(data),
          ...equipmentLaunchers(data),
          ...technicianLaunchers(data),
          ...inspectionLaunchers(data),
          ...surveyLaunchers(data),
          ...libraryLaunchers(),
        ],
      },
      { id: 'plants', name: 'Plants', launchers: plantLaunchers(data) },
      { id: 'pump', name: 'Feed Water Pump', launchers: pumpBoardLaunchers() },
      { id: 'forms', name: 'Forms', launchers: markupLaunchers(data) },
      { id: 'stores', name: 'Stores', launchers: storesLaunchers(data) },
      { id: 'rounds', name: 'Rounds', launchers: roundLaunchers(data) },
      { id: 'drills', name: 'Drills', launchers: drillLaunchers() },
      { id: 'samples', name: 'Node Samples', launchers: sampleLaunchers() },
    ],
  };
}
