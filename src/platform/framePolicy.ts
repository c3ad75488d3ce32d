/** Permissions for pages in a frame. They can't navigate or access the app around them. */
export const FRAME_SANDBOX = 'allow-scripts allow-forms allow-popups allow-popups-to-escape-sandbox';

/** Pages from other origins can't use any other feature, such as the camera, microphone or location. */
export const FRAME_FEATURES = 'fullscreen; picture-in-picture; encrypted-media';
