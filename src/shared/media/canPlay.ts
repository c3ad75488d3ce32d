/** No browser and few phones play these. */
const UNPLAYABLE_CODECS = new Set(['avc1.4d400d']);

/** Whether a video in this codec can be shown. One that nobody told counts as playable. */
export const canPlay = (codec?: string | null) => !codec || !UNPLAYABLE_CODECS.has(codec);
