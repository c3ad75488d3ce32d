/*
 * Tests the rules for videos in messages: which source is played, which origin is reported and
 * which milestones count as newly reached.
 */
import {FileRole, MessageType} from '@/api/schemaTypes.generated';

import type {Attachment} from './attachments';
import {chooseVideo, getNewMilestones, getVideoOrigin} from './videoRules';

const source = (mimeType: string, videoCodec: string | null = null) =>
  ({id: mimeType, mimeType, publicPath: `/${mimeType}`, metadata: {videoCodec}}) as NonNullable<
    Attachment['videoSources']
  >[number];
const original = source('video/quicktime');
/**
 * Differs from `original` only in its codec, so that alone can explain why it isn't played.
 */
const unplayable = source('video/quicktime', 'avc1.4d400d');

it.each([
  ['the converted version', [original, source('video/webm'), source('video/mp4')], false, 'video/mp4'],
  ['the original for its sender until it is converted', [original], true, 'video/quicktime'],
  ['nothing for the recipient until it is converted', [original], false, undefined],
  ['no video with an unsupported codec', [unplayable], true, undefined],
  ['nothing without a source', [], true, undefined],
])('plays %s', (_case, videoSources, isOwn, played) => {
  expect(chooseVideo({videoSources}, isOwn)?.id).toBe(played);
});

it.each([
  [MessageType.Lesson, undefined, 'lesson'],
  [MessageType.Lesson, FileRole.CoachFile, 'coachFile'],
  [MessageType.Broadcast, undefined, 'videoAttachment'],
  [MessageType.MeasurementReminder, undefined, undefined],
])('returns the origin of a video in a "%s" message with a "%s" file: %s', (type, role, origin) => {
  // The role sits on the second attachment and the first has no metadata, so the search must get
  // past an entry without any.
  const attachments = [{}, {metadata: {role}}] as Attachment[];
  expect(getVideoOrigin({type, attachments})).toBe(origin);
});

it('reports each milestone once', () => {
  const reported = new Set<number>();
  const watch = (positionMillis: number, durationMillis?: number) => {
    const milestones = getNewMilestones({positionMillis, durationMillis}, reported);
    for (const milestone of milestones) reported.add(milestone);
    return milestones;
  };
  // The calls run in order and share `reported`. Without a duration there is no milestone.
  // Position 499 of 1000 is 49.9 percent, just short of 50. Jumping to 99 percent returns 50 and
  // 95 together, and going back to 0 returns nothing, as 0 was reported before.
  expect([watch(0), watch(0, 1000), watch(499, 1000), watch(990, 1000), watch(0, 1000)]).toEqual([
    [],
    [0],
    [],
    [50, 95],
    [],
  ]);
});
