/** A server may leave them to the record's definition. */
export function leaveOutDateFormats() {
  const { fetch } = global;
  global.fetch = async (...request) => {
    const { status, text } = await fetch(...request);
    const answer = (await text()).replaceAll('"format":"date","annotations"', '"annotations"');
    return { status, text: async () => answer } as Response;
  };
}
