/** One answer of a dialog client, whatever its status. */
export class ClientResponse<Value = unknown> {
  constructor(
    readonly value: Value,
    readonly statusCode: number,
  ) {}
}

export class JsonClientResponse<Value = unknown> extends ClientResponse<Value> {}
