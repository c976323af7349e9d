/**
 * Works out a popup's size and centred position from its container, its content and the allowed
 * share of the container.
 */
export interface Size {
  width: number;
  height: number;
}

export interface ModalBox extends Size {
  top: number;
  left: number;
}

interface Limits {
  widthRatio: number;
  heightRatio: number;
  isFullScreen: boolean;
}

/** A centred box as large as its content, within its share of the container. */
export function calculateModalDimensions(container: Size, content: Size, limits: Limits): ModalBox {
  const maxWidth = container.width * limits.widthRatio;
  const maxHeight = container.height * limits.heightRatio;
  // At a ratio of 0.75 in a container 400 wide, content of 380 gets 300 and content of 200 keeps
  // 200.
  const width = limits.isFullScreen ? maxWidth : Math.min(content.width, maxWidth);
  const height = limits.isFullScreen ? maxHeight : Math.min(content.height, maxHeight);
  return { width, height, top: (container.height - height) / 2, left: (container.width - width) / 2 };
}
