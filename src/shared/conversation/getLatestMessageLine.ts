import {MessageType} from '@/api/schemaTypes.generated';
import {cleanMeasurementReminderText} from '@/shared/text';

interface LatestMessage {
  body: string | null;
  type: MessageType | null;
}

interface Words {
  /** For a message that leads to a lesson. */
  lesson: string;
  /** For one without a text. */
  attachment: string;
}

/** One line for the latest message of a conversation, where several are listed. */
export function getLatestMessageLine({type, body}: LatestMessage, {lesson, attachment}: Words) {
  if (type === MessageType.LessonLink) return lesson;
  if (type === MessageType.MeasurementReminder && typeof body === 'string') return cleanMeasurementReminderText(body);
  return body ? body.trim() : attachment;
}
