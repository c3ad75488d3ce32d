/**
 * Accepts any value: null, numbers and web addresses give false.
 */
export const isLocalFile = (url: unknown) => typeof url === 'string' && url.startsWith('file://');
