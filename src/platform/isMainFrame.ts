/**
 * Whether a web view's request is for the page itself and not for a frame inside it. Android omits `isTopFrame`, because it only
 * reports requests for the main frame.
 */
export const isMainFrame = ({isTopFrame = true}: {isTopFrame?: boolean}) => isTopFrame;
