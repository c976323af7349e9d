/** What the details card shows of the selected part. The card takes an object whose fields cannot be listed for empty. */
export class LUMPropertyObject {
  constructor(
    public title?: string,
    /** Texts by section, then by name. */
    public properties?: Record<string, Record<string, string>>,
    public documents?: unknown[],
  ) {}
}
