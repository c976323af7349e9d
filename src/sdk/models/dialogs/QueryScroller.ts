import type { Record } from '@/sdk/models/records/Record';

export interface Page {
  records: readonly Record[];
  hasMore: boolean;
  notice?: string;
}

type PageReader = (signal: AbortSignal, count: number, fromRecordId?: string) => Promise<Page>;

/** The records of a list, read page by page. Those without an id, such as totals, are never told apart: all of them stand. */
export class QueryScroller {
  pageSize = 50;
  /** The records read so far, in order; a new list after each change. */
  buffer: readonly Record[] = [];
  hasMoreForward = true;
  /** Why there are no records, as the latest refresh has learned. */
  notice?: string;
  /** What the latest refresh that has succeeded had asked for. */
  start?: string;

  #byId = new Map<string, Record>();
  /** The last record of the last page. In a list that changed meanwhile it is not the last of `buffer`. */
  #cursor?: string;
  #newestRefresh?: Promise<void>;
  /** Ends what is being read when a newer refresh is asked for. On a bad line it may hang for minutes. */
  #reading = new AbortController();
  #paging?: Promise<void>;

  constructor(private readonly readPage: PageReader) {}

  get isCompleteAndEmpty() {
    return !this.hasMoreForward && this.buffer.length === 0;
  }

  recordAtId(id: string) {
    return this.#byId.get(id);
  }

  /** Reads the list from its start. The old records stay until the new ones are there, and after a failure. */
  refresh(count?: number | null, fromRecordId?: string | null) {
    this.#paging = undefined;
    this.#reading.abort();
    this.#reading = new AbortController();
    this.#newestRefresh = this.readFirstPage(count || this.pageSize, fromRecordId ?? undefined);
    return this.#newestRefresh;
  }

  /** Reads the next page; a call while one is under way joins it. */
  pageForward() {
    if (this.#paging) return this.#paging;
    const paging = this.readNextPage().finally(() => {
      if (this.#paging === paging) this.#paging = undefined;
    });
    this.#paging = paging;
    return paging;
  }

  /** Lays saved values over the loaded records, which would otherwise show the old ones until the next read. */
  takeSaved(saved: readonly Record[]) {
    for (const { id, properties } of saved) {
      const record = this.#byId.get(id);
      if (record) this.#byId.set(id, record.withProperties(properties));
    }
    this.buffer = this.buffer.map((record) => this.#byId.get(record.id) ?? record);
  }

  /** Ends what is being read, without new records. */
  end() {
    this.#newestRefresh = undefined;
    this.#reading.abort();
  }

  continueFrom(previous: QueryScroller) {
    this.pageSize = previous.pageSize;
    this.buffer = previous.buffer;
    this.hasMoreForward = previous.hasMoreForward;
    this.notice = previous.notice;
    this.start = previous.start;
    this.#byId = new Map(previous.#byId);
    this.#cursor = previous.#cursor;
  }

  private async readFirstPage(count: number, fromRecordId?: string): Promise<void> {
    const { signal } = this.#reading;
    const page = await unlessOvertaken(signal, this.readPage(signal, count, fromRecordId));
    // Whoever asked still expects records when this completes.
    if (!page) return this.#newestRefresh;
    // A record that says the same stays the same object, so that what was drawn from it can stay.
    const keepKnown = (record: Record) => {
      const known = this.#byId.get(record.id);
      return known?.canStandFor(record) ? known : record;
    };
    const records = this.buffer.length > 0 ? page.records.map(keepKnown) : page.records;
    this.#byId = new Map();
    this.#cursor = undefined;
    this.buffer = [];
    this.notice = page.notice;
    this.start = fromRecordId;
    this.append({ ...page, records });
  }

  private async readNextPage() {
    const { signal } = this.#reading;
    // A refresh that failed has told its own caller.
    await this.#newestRefresh?.catch(() => {});
    if (signal.aborted || !this.hasMoreForward) return;
    // The page may begin with the cursor's record, which is loaded already, and has all that follows it once more.
    const known = this.buffer.slice(0, this.buffer.findLastIndex(({ id }) => id) + 1);
    const loaded = this.#cursor === undefined ? 0 : this.buffer.length - known.length + 1;
    const page = await unlessOvertaken(signal, this.readPage(signal, this.pageSize + loaded, this.#cursor));
    // The refresh may bring what follows.
    if (!page) return this.#newestRefresh?.catch(() => {});
    this.buffer = known;
    this.append(page);
  }

  private append({ records, hasMore }: Page) {
    const byId = this.#byId;
    const added = records.filter((record) => !record.id || (!byId.has(record.id) && byId.set(record.id, record)));
    if (added.length > 0) this.buffer = this.buffer.concat(added);
    const cursor = records.findLast(({ id }) => id)?.id ?? this.#cursor;
    // A page that leads no further would be asked for again and again.
    this.hasMoreForward = hasMore && cursor !== this.#cursor;
    this.#cursor = cursor;
  }
}

/** Nothing, and no failure, as soon as a newer refresh is asked for. On Android an ended read may hang for ever. */
async function unlessOvertaken(signal: AbortSignal, reading: Promise<Page>) {
  const overtaken = new Promise<undefined>((end) => signal.addEventListener('abort', () => end(undefined)));
  try {
    const page = await Promise.race([reading, overtaken]);
    return signal.aborted ? undefined : page;
  } catch (error) {
    if (!signal.aborted) throw error;
    return undefined;
  }
}
