import {readFileSync} from 'node:fs';
import {join} from 'node:path';

import {daysAgo, time} from './dates';
import {stableId} from './ids';
import type {File, FileRole, PdfStatus} from './resolverTypes.generated';

/** What the backend can send for a file: its bytes and their type. */
export interface Content {
  type: string;
  bytes: Uint8Array;
}

const PDF_PREFIX = 'document.';
const VIDEO_PREFIX = 'video.';
/** Clips in portrait format, under addresses of their own: the guided tour of the training player shows them. */
const CLIPS = ['push-up.mp4', 'bench-press.mp4'];
/** Four seconds of a small tune. */
const SOUND = 'voice-note';

/** A one-page PDF that bears its name. */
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

const SPEECH = 'ninety-seconds';

/** Long enough to be moved about in, and to play on while something else is looked at. */
export const longSound = (name: string): File => ({
  id: SPEECH,
  name: `${name}.wav`,
  mimeType: 'audio/wav',
  kind: 'audio',
  createdAt: daysAgo(40),
  metadata: {mediaDurationInSeconds: 90},
});

/** Slow breaths: a tone that rises for four seconds and falls for six, nine times. */
function drawBreaths() {
  const rate = 8000;
  const length = 90 * rate;
  const bytes = Buffer.alloc(44 + length);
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
    const second = (sample / rate) % 10;
    const breath = second < 4 ? second / 4 : (10 - second) / 6;
    phase += ((110 + 110 * breath) * 2 * Math.PI) / rate;
    bytes[44 + sample] = Math.round(128 + 50 * breath * Math.sin(phase));
  }
  return bytes;
}
let breaths: Uint8Array | undefined;

const PDF_SECONDS = 5;

/** A plan's PDF is made when somebody asks for it, which takes the server some seconds. */
export function pdfStatus(askedAt: string | null | undefined): PdfStatus {
  if (!askedAt) return 'none';
  return Date.now() - time(askedAt) < PDF_SECONDS * 1000 ? 'creating' : 'ready';
}

function pdf(title: string) {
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
    const offset = body.length;
    body += `${index + 1} 0 obj${object}endobj\n`;
    return `${String(offset).padStart(10, '0')} 00000 n \n`;
  });
  const table = `xref\n0 6\n0000000000 65535 f \n${offsets.join('')}trailer<</Size 6/Root 1 0 R>>\nstartxref\n${body.length}\n%%EOF`;
  return Buffer.from(body + table, 'latin1');
}

/** The bytes of a sample file that is no picture. */
export function sampleFile(id: string): Content | null {
  if (id.startsWith(PDF_PREFIX))
    return {type: 'application/pdf', bytes: pdf(id.slice(PDF_PREFIX.length).replaceAll('-', ' '))};
  const read = (type: string, name: string) => ({type, bytes: readFileSync(join(__dirname, 'assets', name))});
  if (id === SPEECH) return {type: 'audio/wav', bytes: (breaths ??= drawBreaths())};
  if (id === SOUND) return read('audio/mp4', 'voice-note.mp4');
  const clip = CLIPS.includes(id) ? id : id.startsWith(VIDEO_PREFIX) ? 'exercise.mp4' : null;
  return clip ? read('video/mp4', clip) : null;
}
