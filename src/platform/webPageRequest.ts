/**
 * Whether a web view asks for the page as a whole, not for a frame within it. Android doesn't say: it asks about web pages only
 * where they would take the whole page's place.
 */
export const isOfWholePage = ({isTopFrame = true}: {isTopFrame?: boolean}) => isTopFrame;
