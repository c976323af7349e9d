import type { Setting } from '@/visualization/controls';

/** One setting of the viewer. */
export class LUMSettingObject {
  constructor(
    public key: string,
    public labelText = '',
    public type?: Setting['type'],
    public value?: Setting['value'],
    public isDisabled?: boolean,
  ) {}

  getObject(): Setting {
    const { isDisabled, labelText, type, value } = this;
    return { isDisabled, labelText, type, value };
  }
}

/** A further page of the settings window. */
export class LUMCustomSettingTab {
  readonly isDisabled = false;

  constructor(
    readonly title: string,
    readonly category: string,
    readonly key: string,
    readonly settings: Record<string, LUMSettingObject>,
    readonly accessProtocol: string,
  ) {}

  /** The page as the settings record holds it. Its settings stay objects, and so keep their keys. */
  deserialize() {
    const { isDisabled, settings, title } = this;
    return { isDisabled, settings, title };
  }
}
