import type { OpenModel } from './state/OpenModel';

/** The models that the views have open. */
export const modelsOnShow = new Set<OpenModel>();

/** Turns the id of a part into its moniker. It fetches nothing: a view must have the model open. */
export class PivoMonikerLookup {
  private url?: string;

  get isLoaded() {
    return this.url !== undefined;
  }

  openBinFile(url: string) {
    this.url = url;
  }

  closeBinFile() {
    this.url = undefined;
  }

  findMoniker(id: string) {
    const model = [...modelsOnShow].reverse().find(({ source }) => source.url === this.url);
    return model?.partAt(Number(id))?.moniker;
  }
}
