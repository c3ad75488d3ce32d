interface Size {
  width: number;
  height: number;
}

interface Wishes {
  width?: number;
  height?: number;
  /** Counts when only the height is given. */
  maxWidth?: number;
  /** Counts when only the width is given. */
  maxHeight?: number;
}

/** The box for a picture of a natural size. A wish of 0 is none; without a width and a height there is no box. */
export function fitImage(natural: Size, {width, height, maxWidth, maxHeight}: Wishes): Size | undefined {
  if (width && height) return {width, height};
  const ratio = natural.width / natural.height;
  if (height) {
    const fitted = Math.min(ratio * height, maxWidth || Infinity);
    return {width: fitted, height: fitted / ratio};
  }
  if (!width) return undefined;
  const fitted = Math.min(width / ratio, maxHeight || Infinity);
  return {width: ratio * fitted, height: fitted};
}
