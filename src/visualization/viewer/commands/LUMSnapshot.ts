/*
 * Takes a picture through the view and stores its data in the photo album. The callback is handed
 * over before the snapshot starts, and save then runs with the finished data.
 */
import { format } from 'date-fns/format';
import { defaultPromiseHandler } from '@/core/utilities/defaultPromiseHandler';
import { alert } from '@/device/alert';
import { photoAlbum } from '@/device/photoAlbum';
import { LUMCommand, type ToolSwitch } from './LUMCommand';

/** Saves a picture of the view in the photo album. */
export class LUMSnapshot extends LUMCommand {
  get handleSnapshotCallback(): ToolSwitch | undefined {
    return this.callbackHandler;
  }

  set handleSnapshotCallback(toolSwitch) {
    this.takeSwitch(toolSwitch);
  }

  readonly handleSnapshot = () => {
    this.view.createSnapshot(({ options }) => void defaultPromiseHandler(save(options.data)));
    this.view.snapshot?.start();
  };

  protected readonly builtIn = this.handleSnapshot;
}

async function save(data: string) {
  // Numbers are not padded: seven minutes past nine and two seconds ends in 9-7-2. Two pictures
  // within one second get the same name.
  const name = `snapshot_${format(new Date(), "d-M-yyyy'_'H-m-s")}.png`;
  if (await photoAlbum.add(name, data)) await alert.show('snapshot saved to camera album');
}
