import { ClientResponse } from './ClientResponse';

export class JsonClientResponse<Value = unknown> extends ClientResponse<Value> {}
