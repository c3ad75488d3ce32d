/**
 * Whether a web view's request is for the page itself and not for a frame inside it. Android omits `isTopFrame`. It doesn't report
 * the web pages in frames, but their other URLs, such as `market:`, look like the page's own.
 */
export const isMainFrame = ({isTopFrame = true}: {isTopFrame?: boolean}) => isTopFrame;
