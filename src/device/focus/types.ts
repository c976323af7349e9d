import type { TextInput, View } from 'react-native';

/** The focus of a browser's keyboard. A phone's screen reader moves by itself when what it reads is covered. */
export interface Focus {
  /** Keeps the focus in there for as long as it is the topmost layer. Gives the way to return it to where it was. */
  moveInto(area: View | null): () => void;
  /** For a page that is left. Gives the way to return the focus once the page is drawn again, if the user is no quicker. */
  remember(): () => void;
  /** For a button that has gone with its press: the next Tab leads to what follows the view. */
  goOnFrom(view: View | null): void;
  /** For a field that is drawn with the focus. In a browser it asks in vain while the page is covered. */
  moveTo(field: TextInput | null): void;
}
