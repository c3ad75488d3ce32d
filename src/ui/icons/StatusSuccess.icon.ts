/*
 * Draws a filled disc whose check mark runs the opposite way round, which cuts it out as a hole.
 */
import {createIcon} from './createIcon';

export const StatusSuccessIcon = createIcon(24, {
  d: 'M17 3.34a10 10 0 1 1-14.99 8.98l-.01-.32l.01-.32a10 10 0 0 1 14.99-8.34zm-1.29 5.95a1 1 0 0 0-1.32-.08l-.1.08l-3.29 3.29l-1.29-1.29l-.1-.08a1 1 0 0 0-1.4 1.4l.08.1l2 2l.1.08a1 1 0 0 0 1.22 0l.1-.08l4-4l.08-.1a1 1 0 0 0-.08-1.32z',
});
