/*
 * Chooses the placeholder texts for lessons and attachments by sender and leaves the choice
 * between them and the message's own text to getLatestMessageLine.
 */
import type {MessageType} from '@/api/schemaTypes.generated';
import type {Translate} from '@/i18n';
import {getLatestMessageLine} from '@/shared/conversation';

interface LatestMessage {
  body: string | null;
  /**
   * Null counts as sent by the client, so the texts that contain the client's name are used.
   */
  isFromCoach: boolean | null;
  type: MessageType | null;
}

/** Describes messages without text, such as attachments. `t` has the key prefix "client_list". */
export const getMessageLine = (message: LatestMessage, clientName: string, t: Translate) =>
  getLatestMessageLine(
    message,
    message.isFromCoach
      ? {lesson: t('shared_lesson_link'), attachment: t('media_message_placeholder_sent')}
      : {
          lesson: t('lesson_link_client_comment', {clientName}),
          attachment: t('media_message_placeholder_received', {clientName}),
        },
  );
