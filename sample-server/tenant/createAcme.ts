/*
 * Puts the first tenant together: its users, settings and twelve workbenches. The plant data and
 * the planning data are made once for each call and handed to the launcher families, so dialogs
 * from different workbenches work on the same rows. Both are also returned beside the tenant's own
 * properties, which gives the caller access to the very objects that the launchers use. The
 * launchers for models and samples get the rendering address as well.
 */
import type { Tenant } from '../declare';
import { createPlantData, type PlantData } from './createPlantData';
import { drillLaunchers } from './drills';
import { equipmentLaunchers, plantLaunchers } from './equipment';
import { inspectionLaunchers } from './inspections';
import { libraryLaunchers } from './library';
import { markupLaunchers } from './markup/markupLaunchers';
import { modelLaunchers } from './models';
import { repairLaunchers } from './repairs';
import { createPlanningData, type PlanningData, planningLaunchers } from './planning';
import { notificationsLauncher } from './notifications';
import { roundLaunchers } from './rounds';
import { sampleLaunchers } from './samples';
import { pumpBoardLaunchers } from './pumpBoards';
import { storesLaunchers } from './stores';
import { surveyLaunchers } from './surveys';
import { technicianLaunchers } from './technicians';
import { workOrderLaunchers } from './workOrders';
import { workPackageLaunchers } from './workPackages';

/** A company that maintains a refinery, a water works and a power station. */
export function createAcme(renderingUrl: string): Tenant & { data: PlantData; planning: PlanningData } {
  // Must come before the workbenches, whose launchers take it as they are built. A second call
  // would give a tenant with separate rows, so a change in one tenant does not show in the other.
  const data = createPlantData();
  const planning = createPlanningData();
  // The notifications action names its launcher by id, and the "Rounds" workbench lists that same
  // launcher, so the two stay in step. The two workbenches marked as offline capable receive just
  // their own slice of the data, the field work and the projects.
  return {
    id: 'acme',
    name: 'Acme Plant Services',
    data,
    planning,
    users: [
      { id: 'ann', password: 'Secret-1' },
      { id: 'omar', password: 'Secret-1', passwordState: 'expiring' },
      { id: 'mei', password: 'Secret-1', passwordState: 'expired' },
      { id: 'lucas', password: 'Secret-1' },
    ],
    capabilities: { savePasswordAllowed: true },
    properties: { currencySymbol: '$', clientTimeoutMinutes: '60' },
    documents: new Map(),
    notificationsAction: notificationsLauncher.id,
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
      { id: 'rounds', name: 'Rounds', launchers: [...roundLaunchers(data), notificationsLauncher] },
      { id: 'field', name: 'Field Work', offlineCapable: true, launchers: repairLaunchers(data.fieldWork) },
      { id: 'projects', name: 'Projects', offlineCapable: true, launchers: workPackageLaunchers(data.projects) },
      { id: 'models', name: 'Models', launchers: modelLaunchers(renderingUrl) },
      { id: 'planning', name: 'Planning', launchers: planningLaunchers(planning) },
      { id: 'drills', name: 'Drills', launchers: drillLaunchers() },
      { id: 'samples', name: 'Node Samples', launchers: sampleLaunchers(renderingUrl) },
    ],
  };
}
