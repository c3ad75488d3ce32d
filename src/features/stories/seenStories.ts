import {z} from 'zod';

import {userRecord} from '@/core/storage/userRecord';

import type {StoryGroup} from './storyGroups';

/** Ids of the stories seen on this device, latest last. */
export const seenStories = userRecord('SEEN_STORIES', z.array(z.string()), [], {expiresAfter: {days: 365}});

/** Far more than a coach ever has at a time. */
const MAX_SEEN_STORIES = 500;

export const markStorySeen = (id: string) =>
  seenStories().change(seen => (seen.includes(id) ? seen : [...seen, id].slice(-MAX_SEEN_STORIES)));

/** Returns -1 if all stories have been seen. */
export const findUnseen = ({stories}: StoryGroup, seen: readonly string[]) =>
  stories.findIndex(({id}) => !seen.includes(id));
