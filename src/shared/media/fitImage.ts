interface Size {
  width: number;
  height: number;
}

interface SizeLimits {
  width?: number;
  height?: number;
  /** Ignored if `width` is given. */
  maxWidth?: number;
  /** Ignored if `height` is given. */
  maxHeight?: number;
}

/** Fits an image into the given limits. A limit of 0 is ignored. Returns undefined without a width or height. */
export function fitImage(natural: Size, {width, height, maxWidth, maxHeight}: SizeLimits): Size | undefined {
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
