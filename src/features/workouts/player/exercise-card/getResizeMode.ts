/** Drawings are shown whole. A photograph fills its frame, and so does what stands for a missing picture. */
export const getResizeMode = (uri: string | null | undefined) =>
  uri && /exercise\/images|tenants/.test(uri) ? 'contain' : 'cover';
