import { errorMessage } from '@/sdk/errorMessage';
import { ForeignResponse, JsonClientResponse } from '@/sdk/values/ClientResponse';

const BAD_GATEWAY = 502;

export async function readJsonAnswer(response: Response): Promise<JsonClientResponse> {
  const { status } = response;
  const text = await response.text();
  if (status < 400 && !text.trim()) return new JsonClientResponse(null, status);
  try {
    return new JsonClientResponse(JSON.parse(text), status);
  } catch {
    // A hotspot's own page comes with status 200, and must not pass for a saved record.
    const failure = errorMessage(`The server's answer could not be read (status ${status}).`);
    return new ForeignResponse(failure, status < 400 ? BAD_GATEWAY : status);
  }
}
