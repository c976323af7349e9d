export class ZuLocale {
  constructor(
    readonly language: string,
    readonly country?: string | null,
  ) {}

  get langCountryString() {
    return (this.country ? `${this.language}-${this.country}` : this.language).toLowerCase();
  }
}
