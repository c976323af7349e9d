/*
 * Gives typed access to four named properties of one record, with every read and write going
 * through the accessors inherited from `RecordVisitor`. `visitBriefcase` wraps the briefcase of
 * the delegate state in a new instance on each call, so what must last belongs in the record, not
 * in a field here.
 */
import { RecordVisitor } from '@/sdk/visitors';
import type { Visitable } from '@/sdk/visitors/JsonVisitor';

/** The briefcase record: whether the user works online, and what has been downloaded. */
export class DownloadManagerVisitor extends RecordVisitor {
  /**
   * These values are the names under which the record keeps its properties, so changing one would
   * miss what devices already hold.
   */
  static readonly ONLINE_PROPERTY_NAME = 'online';
  static readonly IS_SESSION_EXPIRED = 'isSessionExpired';
  static readonly HAS_DOWNLOADED_DATA = 'hasDownloadedData';
  static readonly LAST_DOWNLOAD_DATE = 'downloadDate';

  visitOnline() {
    // The cast checks nothing at run time, and `undefined` has to be expected besides `false`.
    return this.visitPropertyValueAt(DownloadManagerVisitor.ONLINE_PROPERTY_NAME) as boolean | undefined;
  }

  visitSessionExpiry() {
    return this.visitPropertyValueAt(DownloadManagerVisitor.IS_SESSION_EXPIRED) as boolean | undefined;
  }

  visitDownloads() {
    return this.visitPropertyValueAt(DownloadManagerVisitor.HAS_DOWNLOADED_DATA) as boolean | undefined;
  }

  visitAndSetOnline(isOnline: boolean) {
    this.visitAndSetPropertyValueAt(DownloadManagerVisitor.ONLINE_PROPERTY_NAME, isOnline);
  }

  visitAndSetSessionExpiry(isExpired: boolean) {
    this.visitAndSetPropertyValueAt(DownloadManagerVisitor.IS_SESSION_EXPIRED, isExpired);
  }

  visitAndSetDownloads(hasDownloads: boolean) {
    this.visitAndSetPropertyValueAt(DownloadManagerVisitor.HAS_DOWNLOADED_DATA, hasDownloads);
  }

  visitAndSetDownloadDate(date: Date | null) {
    // Null is stored as null. `new Date(0)` becomes '1970-01-01T00:00:00.000Z', while an invalid
    // date throws in `toISOString` before anything is set.
    this.visitAndSetPropertyValueAt(DownloadManagerVisitor.LAST_DOWNLOAD_DATE, date?.toISOString() ?? null);
  }

  // For documents and products that build on this; nothing here calls these.

  static visitAndSetOnline(record: Visitable, isOnline: boolean) {
    new DownloadManagerVisitor(record).visitAndSetOnline(isOnline);
  }

  /** ISO 8601 text in UTC. */
  visitDownloadDate() {
    return this.visitPropertyValueAt(DownloadManagerVisitor.LAST_DOWNLOAD_DATE) as string | null | undefined;
  }
}
