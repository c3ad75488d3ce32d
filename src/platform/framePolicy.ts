/** What a page in a frame may do. Same address or not, it moves nothing outside its frame. */
export const FRAME_SANDBOX = 'allow-scripts allow-forms allow-popups allow-popups-to-escape-sandbox';

/** What it may use of the phone. Whatever isn't named, a page of another address doesn't get: camera, microphone, location. */
export const FRAME_FEATURES = 'fullscreen; picture-in-picture; encrypted-media';
