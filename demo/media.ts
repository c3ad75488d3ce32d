import {readFileSync} from 'node:fs';
import {join} from 'node:path';

import {idOf} from './ids';
import {daysAgo, time} from './moments';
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
  id: `${VIDEO_PREFIX}${idOf(name)}`,
  name: `${name}.mp4`,
  mimeType: 'video/mp4',
  kind: 'video',
  createdAt: daysAgo(40),
  metadata: {videoCodec: 'vp9', mediaOrientation: 'landscape', mediaDurationInSeconds: 3},
});

export const voiceNote = (createdAt: string): File => ({
  id: SOUND,
  name: 'voice-note.wav',
  mimeType: 'audio/wav',
  kind: 'audio',
  createdAt,
  metadata: {mediaDurationInSeconds: 4},
});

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

/** Four seconds of a small tune, eight bits at 8,000 Hz. */
function tune() {
  const rate = 8000;
  const samples = Buffer.alloc(rate * 4);
  const notes = [262, 330, 392, 523, 392, 330, 294, 262];
  for (let index = 0; index < samples.length; index++) {
    const position = index % (rate / 2);
    const note = notes[Math.floor(index / (rate / 2))] ?? 262;
    samples[index] = 128 + Math.round(60 * Math.exp(-position / 1800) * Math.sin((2 * Math.PI * note * index) / rate));
  }
  const header = Buffer.alloc(44);
  header.write('RIFF', 0);
  header.writeUInt32LE(36 + samples.length, 4);
  header.write('WAVEfmt ', 8);
  header.writeUInt32LE(16, 16);
  header.writeUInt16LE(1, 20);
  header.writeUInt16LE(1, 22);
  header.writeUInt32LE(rate, 24);
  header.writeUInt32LE(rate, 28);
  header.writeUInt16LE(1, 32);
  header.writeUInt16LE(8, 34);
  header.write('data', 36);
  header.writeUInt32LE(samples.length, 40);
  return Buffer.concat([header, samples]);
}

/** The bytes of a sample file that is no picture. */
export function sampleFile(id: string): Content | null {
  if (id.startsWith(PDF_PREFIX))
    return {type: 'application/pdf', bytes: pdf(id.slice(PDF_PREFIX.length).replaceAll('-', ' '))};
  const clip = CLIPS.includes(id) ? id : id.startsWith(VIDEO_PREFIX) ? 'exercise.mp4' : null;
  if (clip) return {type: 'video/mp4', bytes: readFileSync(join(__dirname, 'assets', clip))};
  return id === SOUND ? {type: 'audio/wav', bytes: tune()} : null;
}
