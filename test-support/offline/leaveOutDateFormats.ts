/** A server may leave them to the record's definition. */
export function leaveOutDateFormats() {
  const { fetch } = global;
  global.fetch = async (...request) => {
    const response = await fetch(...request);
    const answer = (await response.text()).replaceAll('"format":"date","annotations"', '"annotations"');
    return { status: response.status, text: async () => answer } as Response;
  };
}
