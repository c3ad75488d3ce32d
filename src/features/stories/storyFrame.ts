interface Size {
  width: number;
  height: number;
}

const ASPECT_RATIO = 9 / 16;

/** The largest 9:16 area that fits into the window. The editor and the viewer must use the same one. */
export function getStoryFrame(window: Size): Size {
  const width = Math.min(window.width, window.height * ASPECT_RATIO);
  return {width, height: width / ASPECT_RATIO};
}
