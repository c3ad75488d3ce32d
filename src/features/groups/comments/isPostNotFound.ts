import {isNotFound} from '@/shared/errors';

const isPostError = (error: unknown) => error instanceof Error && error.message.includes('Client group post not found');

/** Some errors only say so in their message, not in their code. */
export const isPostNotFound = (error: unknown) => isNotFound(error) || isPostError(error);

/** Returns what was deleted before the user replied: the comment or the whole post. */
export const getDeletedTarget = (error: unknown, isReply: boolean) =>
  !isPostNotFound(error) ? undefined : isReply && !isPostError(error) ? 'comment' : 'post';
