import {z} from 'zod';

import type {ChatList_EventsQuery} from '@/api/operations/messenger/ChatList.generated';
import {ownRecord} from '@/core/storage/ownRecord';
import {getChatMessages} from '@/features/messenger';

const thoughtsSchema = z.object({
  text: z.string(),
  /** What was sent and not heard of since, with the ids of the messages that there were before. */
  unsure: z.object({text: z.string(), known: z.array(z.string())}).nullable(),
});
type Thoughts = z.infer<typeof thoughtsSchema>;

/** What a client is writing about a lesson, by its id. It stays until the coach has it. */
export const lessonThoughts = ownRecord(
  'LESSON_THOUGHTS',
  thoughtsSchema,
  {text: '', unsure: null},
  {keptFor: {days: 30}},
);

type Message = ReturnType<typeof getChatMessages>[number];

/** The client's own thoughts on lessons, in the newest part of their chat. */
export const getSentThoughts = (data: ChatList_EventsQuery) =>
  getChatMessages(data).filter(
    ({isFromCoach, linkedObject}) => !isFromCoach && linkedObject?.__typename === 'ClientLesson',
  );

/** Whether a message of the chat is what was sent about the lesson. */
export const isArrived = (
  lessonId: string,
  {id, body, linkedObject}: Message,
  {text, known}: NonNullable<Thoughts['unsure']>,
) =>
  linkedObject?.__typename === 'ClientLesson' && linkedObject.id === lessonId && body === text && !known.includes(id);
