/** The content of one of the browser's files. */
export const readBase64 = (blob: Blob) =>
  new Promise<string>((done, fail) => {
    const reader = new FileReader();
    // The type may hold commas, the content cannot. An empty file may come without any.
    reader.onload = () => {
      const dataUrl = reader.result as string;
      done(blob.size ? dataUrl.slice(dataUrl.lastIndexOf(',') + 1) : '');
    };
    reader.onerror = () => fail(new Error('The file could not be read.', { cause: reader.error }));
    reader.readAsDataURL(blob);
  });
