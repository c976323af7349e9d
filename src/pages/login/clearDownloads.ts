import { fileUtils } from '@/pages/fileUtils';
import { Log } from '@/sdk';

/** Whoever logs in starts without the files of the last user. The login holds even if they stay. */
export function clearDownloads() {
  fileUtils.clearFiles().catch((error: Error) => {
    for (const line of ['Failed to clear files', error.message, error.stack]) Log.error(line);
  });
}
