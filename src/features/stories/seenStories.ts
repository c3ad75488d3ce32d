import {z} from 'zod';

import {userRecord} from '@/core/storage/userRecord';

import type {StoryGroup} from './storyGroups';

/** The ids of the stories that were seen on this phone, the latest last. */
export const seenStories = userRecord('SEEN_STORIES', z.array(z.string()), [], {expiresAfter: {days: 365}});

/** Far more than a coach shows at a time. */
const REMEMBERED = 500;

export const markStorySeen = (id: string) =>
  seenStories().change(seen => (seen.includes(id) ? seen : [...seen, id].slice(-REMEMBERED)));

/** -1 when all were seen. */
export const findUnseen = ({stories}: StoryGroup, seen: readonly string[]) =>
  stories.findIndex(({id}) => !seen.includes(id));
