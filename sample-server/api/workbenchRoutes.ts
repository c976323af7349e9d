/*
 * Serves a tenant's pictures and workbenches, and starts launchers. A launcher is started either
 * from its workbench or through a design link; both wait for its outcome and pass it to `redirect`
 * with the workbench as the source.
 */
import { found } from '../found';
import { assets, icons } from '../pictures';
import { arrayResult, json } from './answers';
import { redirect } from './redirect';
import { type Answer, sessionRoute, tenantRoute } from './route';

export const workbenchRoutes = [
  tenantRoute('GET icons/*', (_, name) => png(found(icons.get(name), `Icon ${name}`))),
  tenantRoute('GET assets/*', (_, name) => png(found(assets.get(name), `Asset ${name}`))),
  sessionRoute('GET workbenches', ({ session }) => arrayResult(session.workbenches)),
  sessionRoute('GET workbenches/*', ({ session }, id) => json(byId(session.workbenches, id))),
  sessionRoute('GET workbenches/*/actions', ({ session }, id) =>
    arrayResult(byId(session.workbenches, id).actions ?? []),
  ),
  sessionRoute('POST workbenches/*/actions/*', async ({ tenant, session }, workbenchId, id) => {
    // Looks in the tenant's workbenches, not in the session's, because the declared launchers
    // there carry the `launch` function.
    const launcher = byId(byId(tenant.workbenches, workbenchId).launchers, id);
    return redirect(session, await launcher.launch(), { workbenchId }, id);
  }),
  sessionRoute('GET designLink/*', async ({ tenant, session }, id) => {
    // A link names only the launcher, so its workbench is searched for. If several hold the same
    // id, the first one counts.
    const workbench = tenant.workbenches.find(({ launchers }) => launchers.some((one) => one.id === id));
    const { id: workbenchId, launchers } = found(workbench, `Link ${id}`);
    return redirect(session, await byId(launchers, id).launch(), { workbenchId }, id);
  }),
];

/**
 * The client may keep a picture for an hour (3600 seconds) before asking again.
 */
const png = (body: Answer['body']) => ({
  status: 200,
  headers: { 'Content-Type': 'image/png', 'Cache-Control': 'max-age=3600' },
  body,
});

function byId<Item extends { id: string }>(items: Item[], id: string) {
  const item = items.find((one) => one.id === id);
  return found(item, id);
}
