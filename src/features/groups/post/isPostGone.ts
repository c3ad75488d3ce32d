import {isGone} from '@/shared/errors';

/** The server says so in its code, or in words alone. */
export const isPostGone = (error: unknown) =>
  isGone(error) || (error instanceof Error && error.message.includes('Client group post not found'));
