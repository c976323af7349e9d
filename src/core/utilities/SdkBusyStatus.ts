import { localizedStrings } from '@/core/lang/localizedStrings';

interface BusyTexts {
  loadingText?: string;
  detailText?: string;
  /** The menu entry whose action is running. */
  menu?: { label?: string };
}

/** The texts of one busy overlay. A status is replaced, never changed. */
export class SdkBusyStatus {
  readonly loadingText: string;
  readonly detailText: string;

  constructor(
    readonly dialogId: string | number = -1,
    { loadingText, detailText, menu }: BusyTexts = {},
    previous?: SdkBusyStatus | null,
    lang = localizedStrings,
  ) {
    const { performingAction, loading, pleaseWait } = lang.loadingStatus;
    const menuText = menu && lang.formatString(performingAction, menu.label);
    this.loadingText = loadingText || menuText || previous?.loadingText || loading;
    this.detailText = detailText || pleaseWait;
  }

  getLoadingText() {
    return this.loadingText;
  }

  getDetailText() {
    return this.detailText;
  }

  differsFrom(other?: SdkBusyStatus | null) {
    return !other || other.loadingText !== this.loadingText || other.detailText !== this.detailText;
  }

  // For documents and products that build on this; nothing here calls it.
  getDialogId() {
    return this.dialogId;
  }
}
