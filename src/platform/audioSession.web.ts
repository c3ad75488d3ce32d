import type {AudioMode} from 'expo-audio';

// Browsers mix the sounds of pages and apps by themselves.
export const audioSession = {
  start: async (): Promise<void> => undefined,
  setMode: async (_change: Partial<AudioMode>): Promise<void> => undefined,
  setActive: async (_active: boolean): Promise<void> => undefined,
};
