import {MessageType} from '@/api/schemaTypes.generated';
import {cleanMeasurementReminderText} from '@/shared/text';

interface LatestMessage {
  body: string | null;
  isFromCoach: boolean | null;
  type: MessageType | null;
}

/** One line for the latest message of a conversation; `t` knows the texts of "common". */
export function getLatestMessageLine(message: LatestMessage | undefined, t: (key: 'lesson' | 'attachment') => string) {
  if (!message) return '';
  const {type, body, isFromCoach} = message;
  if (type === MessageType.LessonLink) return t('lesson');
  if (type === MessageType.MeasurementReminder && typeof body === 'string') return cleanMeasurementReminderText(body);
  if (body) return body.trim();
  return typeof isFromCoach === 'boolean' ? t('attachment') : '';
}
