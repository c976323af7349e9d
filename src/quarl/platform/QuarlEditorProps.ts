export interface QuarlEditorProps {
  show: boolean;
  title: string;
  /** The document as text. */
  quarl: string;
  quarlDocumentName?: string;
  currentDialogId: string;
  dialogNames: { id: string; name?: string }[];
  /** Of the documents that the server keeps for the view. */
  documentNames: string[];
  testText: string;
  restoreText: string;
  saveText: string;
  closeText: string;
  errorMessage?: string | null;
  onSave: () => void;
  onTest: () => void;
  onRestore: () => void;
  onClose: () => void;
  onSelectDocument: (name: string) => void;
  onDocumentChange: (text: string) => void;
  onDocumentNameChange: (name: string) => void;
  onDialogIdChange: (dialogId: string) => void;
}
