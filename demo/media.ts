/*
 * Describes the sample files of the demo and produces their bytes. The functions that create File
 * records put into the id what sampleFile later needs to find the content: a prefix and the title
 * for PDFs, a prefix for exercise videos, and fixed ids for the two sounds. Videos and the short
 * sound are read from the assets folder, while PDFs and the long sound are generated in code.
 */
import {readFileSync} from 'node:fs';
import {join} from 'node:path';

import {daysAgo, time} from './dates';
import {stableId} from './ids';
import type {File, FileRole, PdfStatus} from './resolverTypes.generated';

export interface Content {
  type: string;
  bytes: Uint8Array;
}

/**
 * A PDF's title survives only in its id: "Week 1.pdf" becomes "document.Week-1", from which
 * sampleFile restores "Week 1".
 */
const PDF_PREFIX = 'document.';
const VIDEO_PREFIX = 'video.';
/** Portrait videos for the guided tour of the training player. */
const CLIPS = ['push-up.mp4', 'bench-press.mp4'];
/** A tune of four seconds. */
const SOUND = 'voice-note';

/** A one-page PDF that shows its name. */
export const document = (name: string, role: FileRole = 'coachFile', createdDaysAgo = 20): File => ({
  id: `${PDF_PREFIX}${name.replace(/\.pdf$/, '').replace(/[^\p{L}\d]+/gu, '-')}`,
  name,
  mimeType: 'application/pdf',
  kind: 'application',
  createdAt: daysAgo(createdDaysAgo, '09:00'),
  metadata: {role},
});

export const exerciseVideo = (name: string): File => ({
  id: `${VIDEO_PREFIX}${stableId(name)}`,
  name: `${name}.mp4`,
  mimeType: 'video/mp4',
  kind: 'video',
  createdAt: daysAgo(40),
  metadata: {videoCodec: 'vp9', mediaOrientation: 'landscape', mediaDurationInSeconds: 3},
});

export const voiceNote = (createdAt: string): File => ({
  id: SOUND,
  name: 'voice-note.mp4',
  mimeType: 'audio/mp4',
  kind: 'audio',
  createdAt,
  metadata: {mediaDurationInSeconds: 4},
});

const LONG_SOUND = 'ninety-seconds';

/** Long enough to test seeking and playback in the background. */
export const longSound = (name: string): File => ({
  id: LONG_SOUND,
  name: `${name}.wav`,
  mimeType: 'audio/wav',
  kind: 'audio',
  createdAt: daysAgo(40),
  metadata: {mediaDurationInSeconds: 90},
});

/** A tone like slow breathing: it rises for four seconds and falls for six, nine times. */
function createLongSound() {
  const rate = 8000;
  const length = 90 * rate;
  const bytes = Buffer.alloc(44 + length);
  // The 44 bytes of a WAV header, for one channel of 8-bit PCM. A sample is one byte, so the byte
  // rate equals the sample rate.
  bytes.write('RIFF', 0, 'latin1');
  bytes.writeUInt32LE(36 + length, 4);
  bytes.write('WAVEfmt ', 8, 'latin1');
  bytes.writeUInt32LE(16, 16);
  bytes.writeUInt16LE(1, 20);
  bytes.writeUInt16LE(1, 22);
  bytes.writeUInt32LE(rate, 24);
  bytes.writeUInt32LE(rate, 28);
  bytes.writeUInt16LE(1, 32);
  bytes.writeUInt16LE(8, 34);
  bytes.write('data', 36, 'latin1');
  bytes.writeUInt32LE(length, 40);
  let phase = 0;
  for (let sample = 0; sample < length; sample++) {
    // The position within a breath of ten seconds: second 2 gives 2 / 4 = 0.5, and second 7 gives
    // 3 / 6 = 0.5.
    const second = (sample / rate) % 10;
    const breath = second < 4 ? second / 4 : (10 - second) / 6;
    // Adding up the phase lets the pitch glide between 110 and 220 Hz without jumps in the wave.
    phase += ((110 + 110 * breath) * 2 * Math.PI) / rate;
    // 8-bit WAV samples are unsigned with silence at 128, so the values stay between 78 and 178.
    bytes[44 + sample] = Math.round(128 + 50 * breath * Math.sin(phase));
  }
  return bytes;
}
/**
 * Created at the first request for the long sound, then reused.
 */
let longSoundBytes: Uint8Array | undefined;

const PDF_SECONDS = 5;

/** The server creates a plan's PDF on request, which takes some seconds. */
export function pdfStatus(requestedAt: string | null | undefined): PdfStatus {
  if (!requestedAt) return 'none';
  // No timer is needed, as the status follows from the age of the request alone.
  return Date.now() - time(requestedAt) < PDF_SECONDS * 1000 ? 'creating' : 'ready';
}

function pdf(title: string) {
  // Parentheses and backslashes have a meaning in PDF strings, so they become spaces, like all
  // characters outside printable ASCII.
  const text = `BT /F1 24 Tf 60 760 Td (${title.replace(/[^ -~]|[()\\]/g, ' ')}) Tj 0 -40 Td /F1 12 Tf (From your coach. Keep it at hand.) Tj ET`;
  const objects = [
    '<</Type/Catalog/Pages 2 0 R>>',
    '<</Type/Pages/Kids[3 0 R]/Count 1>>',
    '<</Type/Page/Parent 2 0 R/MediaBox[0 0 595 842]/Contents 4 0 R/Resources<</Font<</F1 5 0 R>>>>>>',
    `<</Length ${text.length}>>stream\n${text}\nendstream`,
    '<</Type/Font/Subtype/Type1/BaseFont/Helvetica>>',
  ];
  let body = '%PDF-1.4\n';
  const offsets = objects.map((object, index) => {
    // The table needs byte offsets. The length in characters equals them because the text is plain
    // ASCII.
    const offset = body.length;
    body += `${index + 1} 0 obj${object}endobj\n`;
    // An entry must be exactly 20 bytes long, hence the padding and the space before the line
    // break.
    return `${String(offset).padStart(10, '0')} 00000 n \n`;
  });
  const table = `xref\n0 6\n0000000000 65535 f \n${offsets.join('')}trailer<</Size 6/Root 1 0 R>>\nstartxref\n${body.length}\n%%EOF`;
  return Buffer.from(body + table, 'latin1');
}

/** The content of a sample file that isn't an image. */
export function sampleFile(id: string): Content | null {
  if (id.startsWith(PDF_PREFIX))
    return {type: 'application/pdf', bytes: pdf(id.slice(PDF_PREFIX.length).replaceAll('-', ' '))};
  const read = (type: string, name: string) => ({type, bytes: readFileSync(join(__dirname, 'assets', name))});
  if (id === LONG_SOUND) return {type: 'audio/wav', bytes: (longSoundBytes ??= createLongSound())};
  if (id === SOUND) return read('audio/mp4', 'voice-note.mp4');
  const clip = CLIPS.includes(id) ? id : id.startsWith(VIDEO_PREFIX) ? 'exercise.mp4' : null;
  return clip ? read('video/mp4', clip) : null;
}
