import { element } from './element';

interface Options {
  accept: string;
  multiple?: boolean;
  /** Asks a phone's browser for its rear camera. */
  capture?: boolean;
}

/** The browser's file dialog. Gives no files when the user cancels. It opens only in answer to a tap. */
export const chooseFiles = ({ accept, multiple = false, capture }: Options) =>
  new Promise<File[]>((answer) => {
    const input = Object.assign(element('input', 'display:none'), { type: 'file', accept, multiple });
    if (capture) input.setAttribute('capture', 'environment');
    input.onchange = input.oncancel = () => {
      input.remove();
      answer([...(input.files ?? [])]);
    };
    // Safari reports nothing for an input outside the page.
    document.body.append(input);
    input.click();
  });
