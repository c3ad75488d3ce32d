/** Codecs that browsers and most phones can't play. */
const UNPLAYABLE_CODECS = new Set(['avc1.4d400d']);

/** An unknown codec counts as playable. */
export const canPlay = (codec?: string | null) => !codec || !UNPLAYABLE_CODECS.has(codec);
