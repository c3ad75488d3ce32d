/*
 * Offers browsers the same three methods as on phones, but they resolve without doing anything.
 */
import type {AudioMode} from 'expo-audio';

// Browsers manage this themselves.
export const audioSession = {
  start: async (): Promise<void> => undefined,
  setMode: async (_change: Partial<AudioMode>): Promise<void> => undefined,
  setActive: async (_active: boolean): Promise<void> => undefined,
};
