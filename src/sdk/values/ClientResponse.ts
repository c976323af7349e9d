/** One answer of a dialog client, whatever its status. */
export class ClientResponse<Value = unknown> {
  constructor(
    readonly value: Value,
    readonly statusCode: number,
  ) {}
}

export class JsonClientResponse<Value = unknown> extends ClientResponse<Value> {}

/** Something on the way to the server has answered in its place. */
export class ForeignResponse extends JsonClientResponse {}

/** The server, or something on the way to it, is in trouble. This says nothing about what was asked for. */
export const isTrouble = ({ statusCode }: ClientResponse) => statusCode >= 500 || [408, 429].includes(statusCode);
