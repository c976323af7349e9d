/*
 * Routes requests for models, built on demand from scene functions. Sign-in steps and public files
 * are answered first; whatever follows needs a token. A workspace must be prepared, then polled
 * through its tree until the countdown in pollsLeft reaches 0, and only then can its file be
 * fetched.
 */
import { json } from '../api/answers';
import type { Answer } from '../api/route';
import { found } from '../found';
import { Refusal } from '../Refusal';
import { IdentityProvider } from './IdentityProvider';
import { pumpStation, stationDrawing, wholePlant } from './models';
import { type Scene, toGlb } from './toGlb';

const PREPARED = 'pivo(Aspect=0,Device=0)';
const PREPARE = 'Com.Dunm.KLT.V1.PrepareForDisplay';

/** The filters by which a test finds the rendering server's requests, or makes them fail. */
export const renderingRequests = {
  token: 'POST token',
  prepare: `POST ${PREPARE}`,
  tree: 'GET Tree',
  workspace: `GET ${PREPARED}/`,
  file: 'GET files/*/',
  publicFile: 'GET public/*',
};

interface Call {
  method: string;
  /** Below "rendering/". */
  path: string;
  query: URLSearchParams;
  body?: string;
  authorization?: string;
}

/** Hands out the 3D models: to anybody as files, and after a sign-in as files or as workspaces that it prepares. */
export class RenderingServer {
  /**
   * Functions rather than scenes, so a model is built when it is asked for.
   */
  readonly models: Record<string, () => Scene[]> = { station: pumpStation, drawing: stationDrawing, plant: wholePlant };
  readonly identity: IdentityProvider;
  /** After a preparation, so many requests for the tree are told to wait. */
  pollsUntilReady = 1;
  /**
   * By workspace name: no entry means not prepared, and 0 means ready.
   */
  private readonly pollsLeft = new Map<string, number>();

  constructor(readonly baseUrl: string) {
    this.identity = new IdentityProvider(baseUrl);
  }

  async answer({ method, path, query, body, authorization }: Call): Promise<Answer> {
    const [folder, name = '', ...rest] = path.split('/');
    const line = `${method} ${path}`;
    if (line === 'GET .well-known/openid-configuration') return this.identity.describe();
    if (line === 'GET authorize') return this.identity.showPage(query);
    if (line === 'GET allow') return this.identity.allow(query);
    if (line === 'GET deny') return this.identity.deny(query);
    if (line === 'POST token') return this.identity.exchange(new URLSearchParams(body));
    // Must precede the general public route, which would look for a model called "broken".
    if (line === 'GET public/broken.glb') return glb(new TextEncoder().encode('glTF, but cut short'));
    if (method === 'GET' && folder === 'public') return this.download(name.replace(/\.glb$/, ''));

    // The order matters here: the routes above work without a token, those below do not.
    this.identity.demandToken(authorization);
    switch (`${method} ${folder}/*/${rest.join('/')}`) {
      case 'GET files/*/':
        return this.download(name);
      case 'GET files/*//Tree':
        return this.treeOf(name);
      case `POST workspaces/*/${PREPARED}/${PREPARE}`:
        // A missing body becomes an empty object, which prepare refuses with its own message.
        return this.prepare(name, JSON.parse(body ?? '{}'));
      case `GET workspaces/*/${PREPARED}//Tree`:
        return this.poll(name);
      case `GET workspaces/*/${PREPARED}/`:
        // Any count other than 0, or none, is passed on as undefined and so ends with 404.
        return this.download(found(this.pollsLeft.get(name) === 0 ? name : undefined, 'A prepared model'));
      default:
        throw new Refusal(`${line} does not exist`, { status: 404 });
    }
  }

  private scenesOf(name: string) {
    // Checking for an own key keeps inherited names such as "toString" from being taken for
    // models.
    return found(Object.hasOwn(this.models, name) ? this.models[name] : undefined, `Model ${name}`)();
  }

  private async download(name: string) {
    return glb(await toGlb(this.scenesOf(name)));
  }

  private treeOf(name: string) {
    return json(
      this.scenesOf(name).map((scene) => ({ name: scene.name, children: scene.groups.map(({ name }) => name) })),
    );
  }

  private prepare(name: string, source: { BaseUri?: string; ResourceUri?: string }) {
    if (!source.BaseUri || !source.ResourceUri) throw new Refusal('The source of the workspace is missing');
    // Preparing the same workspace again restarts its countdown.
    this.pollsLeft.set(name, this.pollsUntilReady);
    return json({});
  }

  private poll(name: string) {
    // With pollsUntilReady at 1, the first poll answers 202 and leaves 0; the second gets the
    // tree. Polling before a preparation ends with 404.
    const left = found(this.pollsLeft.get(name), 'A prepared model');
    if (left === 0) return this.treeOf(name);
    this.pollsLeft.set(name, left - 1);
    return json({}, 202);
  }
}

const glb = (body: Uint8Array<ArrayBuffer>): Answer => ({
  status: 200,
  // Whoever serves files lets a browser keep them.
  headers: { 'Content-Type': 'model/gltf-binary', 'Cache-Control': 'max-age=3600' },
  body,
});
