/**
 * Renders a web view as a plain host element, loading no page.
 */
export const WebView = 'WebView';
