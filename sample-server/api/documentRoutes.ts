/*
 * Keeps the documents of a tenant's views, in one map for each view id. The maps belong to the
 * tenant, so its sessions share them. Their order has a meaning, as the entry stored last is the
 * one shown.
 */
import type * as wire from '../../src/sdk/wire';
import type { Tenant } from '../declare';
import { found } from '../found';
import { Refusal } from '../Refusal';
import { tag } from '../tag';
import { arrayResult, json } from './answers';
import { sessionRoute } from './route';

type Parameters = Required<wire.QuarlParameters>;

export const documentRoutes = [
  sessionRoute('POST getQuarlImageNames', () => arrayResult([])),
  sessionRoute('POST documents/*/getQuarlNames', ({ tenant }, viewId) =>
    arrayResult([...documentsOf(tenant, viewId).keys()].map(toName)),
  ),
  sessionRoute<Parameters>('POST documents/*/getQuarl', ({ tenant, body: { documentName } }, viewId) =>
    json(found(documentsOf(tenant, viewId).get(documentName), `Document ${documentName}`)),
  ),
  sessionRoute<Parameters>('POST documents/*/createQuarl', ({ tenant, body }, viewId) => {
    const documents = documentsOf(tenant, viewId);
    // Creating never replaces: a name in use is refused here, while an update refuses a name that
    // is not.
    if (documents.has(body.documentName)) throw new Refusal(`Document ${body.documentName} exists already`);
    documents.set(body.documentName, body.quarlDocument);
    return json(toName(body.documentName));
  }),
  sessionRoute<Parameters>('PUT documents/*/updateQuarl', ({ tenant, body }, viewId) => {
    // Taken out first, so that it stands last and is the one that the view shows.
    remove(tenant, viewId, body.documentName);
    // A `Map` leaves a key that is set again in its old place: with `one` and `two` stored, `one`
    // would stay first.
    documentsOf(tenant, viewId).set(body.documentName, body.quarlDocument);
    return json(toName(body.documentName));
  }),
  sessionRoute<Parameters>('POST documents/*/deleteQuarl', ({ tenant, body }, viewId) => {
    remove(tenant, viewId, body.documentName);
    return json(toName(body.documentName));
  }),
];

function documentsOf({ documents }: Tenant, viewId: string) {
  // A view's map is made on first use and stored at once, so that what a caller sets in it reaches
  // the tenant.
  const ofView = documents.get(viewId) ?? new Map<string, wire.Json>();
  documents.set(viewId, ofView);
  return ofView;
}

function remove(tenant: Tenant, viewId: string, name: string) {
  // `delete` tells whether the name was there, so update and deletion share this one check.
  if (!documentsOf(tenant, viewId).delete(name)) throw new Refusal(`Document ${name} does not exist`, { status: 404 });
}

const toName = (name: string): wire.QuarlDocumentName => ({ type: tag('QuarlDocumentName'), name });
