import {isNotFound} from '@/shared/errors';

const namesPost = (error: unknown) => error instanceof Error && error.message.includes('Client group post not found');

/** The server says so in its code, or in words alone. */
export const isPostNotFound = (error: unknown) => isNotFound(error) || namesPost(error);

/** What somebody has deleted before it could be answered: a reply needs its comment, too. */
export const getMissing = (error: unknown, isReply: boolean) =>
  !isPostNotFound(error) ? undefined : isReply && !namesPost(error) ? 'comment' : 'post';
