import {MessageType} from '@/api/schemaTypes.generated';
import {cleanMeasurementReminderText} from '@/shared/text';

interface LatestMessage {
  body: string | null;
  type: MessageType | null;
}

interface Labels {
  /** For lesson links. */
  lesson: string;
  /** For messages without a text. */
  attachment: string;
}

/** One-line preview of the latest message, for lists of conversations. */
export function getLatestMessageLine({type, body}: LatestMessage, {lesson, attachment}: Labels) {
  if (type === MessageType.LessonLink) return lesson;
  if (type === MessageType.MeasurementReminder && typeof body === 'string') return cleanMeasurementReminderText(body);
  return body ? body.trim() : attachment;
}
