interface Size {
  width: number;
  height: number;
}

/** What the pictures that are read from an address measure. */
export const sourceSize = { width: 4000, height: 3000 };

export const SaveFormat = { JPEG: 'jpeg', PNG: 'png' };

/** A fake of the phones' package. What it saves says, as Base64, which size and format were asked for. */
export const ImageManipulator = {
  manipulate(source: string | Size) {
    const { width, height } = typeof source === 'string' ? sourceSize : source;
    const saveAsync = async ({ format }: { format: string }) => ({
      uri: `file:///saved.${format}`,
      base64: btoa(`${format} of ${width} by ${height}`),
    });
    return {
      resize: (size: Size) => ImageManipulator.manipulate(size),
      renderAsync: async () => ({ width, height, saveAsync }),
    };
  },
};
