interface Size {
  width: number;
  height: number;
}

/** Width to height */
const SHAPE = 9 / 16;

/** The part of the window that a story fills: as wide as the window, or as its height allows. The editor and the viewer agree. */
export function getStoryFrame(window: Size): Size {
  const width = Math.min(window.width, window.height * SHAPE);
  return {width, height: width / SHAPE};
}
