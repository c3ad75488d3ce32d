/*
 * Decides which video of an attachment can be played, which kind of message a video came from and
 * which watch milestones are new. Nothing is remembered here: the caller keeps the set of reported
 * milestones and must add the returned ones, or they come back on the next call.
 */
import {FileRole, MessageType} from '@/api/schemaTypes.generated';
import {canPlay} from '@/shared/media';
import {getMostSupportedVideo} from '@/shared/playback';

import type {ChatMessage} from '../model/chatItem.types';
import type {Attachment} from './attachments';

/** Returns the converted video. Until it is ready, the sender can play their original. */
export function chooseVideo({videoSources}: Pick<Attachment, 'videoSources'>, isOwn: boolean) {
  const converted = getMostSupportedVideo(videoSources);
  // A converted video without a public path gives undefined, even if the sender's original could
  // be played.
  if (converted) return converted.publicPath ? converted : undefined;
  const first = isOwn ? videoSources?.[0] : undefined;
  return first?.publicPath && canPlay(first.metadata?.videoCodec) ? first : undefined;
}

export function getVideoOrigin({attachments, type}: Pick<ChatMessage, 'attachments' | 'type'>) {
  if (attachments?.some(({metadata}) => metadata?.role === FileRole.CoachFile)) return 'coachFile';
  if (type === MessageType.Lesson) return 'lesson';
  return type === MessageType.Custom || type === MessageType.Broadcast ? 'videoAttachment' : undefined;
}

const MILESTONES = [0, 50, 95];

/** Percentages that have been watched for the first time. */
export function getNewMilestones(
  {positionMillis, durationMillis}: {positionMillis: number; durationMillis?: number},
  reported: ReadonlySet<number>,
) {
  if (!durationMillis) return [];
  // Rounding down means 59 of 120 seconds is 49 and reaches only milestone 0, while 60 seconds is
  // 50 and reaches 0 and 50.
  const watched = Math.floor((positionMillis / durationMillis) * 100);
  return MILESTONES.filter(milestone => milestone <= watched && !reported.has(milestone));
}
