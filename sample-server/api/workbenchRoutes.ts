import { found } from '../found';
import { icons } from '../icons';
import { arrayResult, json } from './answers';
import { redirect } from './redirect';
import { sessionRoute, tenantRoute } from './route';

export const workbenchRoutes = [
  tenantRoute('GET icons/*', (_, name) => ({
    status: 200,
    headers: { 'Content-Type': 'image/png', 'Cache-Control': 'max-age=3600' },
    body: found(icons.get(name), `Icon ${name}`),
  })),
  sessionRoute('GET workbenches', ({ session }) => arrayResult(session.workbenches)),
  sessionRoute('GET workbenches/*', ({ session }, id) => json(byId(session.workbenches, id))),
  sessionRoute('GET workbenches/*/actions', ({ session }, id) =>
    arrayResult(byId(session.workbenches, id).actions ?? []),
  ),
  sessionRoute('POST workbenches/*/actions/*', async ({ tenant, session }, workbenchId, id) => {
    const launcher = byId(byId(tenant.workbenches, workbenchId).launchers, id);
    return redirect(session, await launcher.launch(), { workbenchId }, id);
  }),
  sessionRoute('GET designLink/*', async ({ tenant, session }, id) => {
    const workbench = tenant.workbenches.find(({ launchers }) => launchers.some((one) => one.id === id));
    const { id: workbenchId, launchers } = found(workbench, `Link ${id}`);
    return redirect(session, await byId(launchers, id).launch(), { workbenchId }, id);
  }),
];

function byId<Item extends { id: string }>(items: Item[], id: string) {
  const item = items.find((one) => one.id === id);
  return found(item, id);
}
