/*
 * Reduces a client's latest message to one line, checking the message type first, then the body,
 * and using a media placeholder last.
 */
import {MessageType} from '@/api/schemaTypes.generated';
import {cleanMeasurementReminderText} from '@/shared/text';

interface LatestMessage {
  body: string | null;
  isFromCoach: boolean | null;
  type: MessageType | null;
}

type Translate = (key: string, values?: Record<string, string>) => string;

/** One line for the latest message; `t` knows the texts of "client_list". */
export function getMessageLine({type, isFromCoach, body}: LatestMessage, clientName: string, t: Translate): string {
  // Comes first because a lesson link is described by a fixed text even if it has a body.
  if (type === MessageType.LessonLink)
    return isFromCoach ? t('shared_lesson_link') : t('lesson_link_client_comment', {clientName});
  // A reminder with a null body falls through to the placeholder.
  if (type === MessageType.MeasurementReminder && typeof body === 'string') return cleanMeasurementReminderText(body);
  // The body is tested before trimming, so one made of spaces gives an empty line, not the
  // placeholder.
  if (body) return body.trim();
  return isFromCoach ? t('media_message_placeholder_sent') : t('media_message_placeholder_received', {clientName});
}
