import {FileRole, MessageType} from '@/api/schemaTypes.generated';

import type {Attachment} from './attachments';
import {chooseVideo, getNewMilestones, getVideoOrigin} from './videoRules';

const source = (mimeType: string, videoCodec: string | null = null) =>
  ({id: mimeType, mimeType, publicPath: `/${mimeType}`, metadata: {videoCodec}}) as NonNullable<
    Attachment['videoSources']
  >[number];
const original = source('video/quicktime');
const unplayable = source('video/quicktime', 'avc1.4d400d');

it.each([
  ['the version that everybody can play', [original, source('video/webm'), source('video/mp4')], false, 'video/mp4'],
  ['the sender’s own until there is one', [original], true, 'video/quicktime'],
  ['nothing to the other side until then', [original], false, undefined],
  ['nothing that no phone plays', [unplayable], true, undefined],
  ['nothing where there is nothing', [], true, undefined],
])('plays %s', (_case, videoSources, isOwn, played) => {
  expect(chooseVideo({videoSources}, isOwn)?.id).toBe(played);
});

it.each([
  [MessageType.Lesson, undefined, 'lesson'],
  [MessageType.Lesson, FileRole.CoachFile, 'coachFile'],
  [MessageType.Broadcast, undefined, 'videoAttachment'],
  [MessageType.MeasurementReminder, undefined, undefined],
])('names the origin of a video in a message of the type %s with a file of the role %s', (type, role, origin) => {
  const attachments = [{}, {metadata: {role}}] as Attachment[];
  expect(getVideoOrigin({type, attachments})).toBe(origin);
});

it('counts each part that is watched once', () => {
  const reported = new Set<number>();
  const watch = (positionMillis: number, durationMillis?: number) => {
    const milestones = getNewMilestones({positionMillis, durationMillis}, reported);
    for (const milestone of milestones) reported.add(milestone);
    return milestones;
  };
  expect([watch(0), watch(0, 1000), watch(499, 1000), watch(990, 1000), watch(0, 1000)]).toEqual([
    [],
    [0],
    [],
    [50, 95],
    [],
  ]);
});
