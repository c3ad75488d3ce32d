interface Mode {
  interruptionMode?: 'mixWithOthers' | 'doNotMix' | 'duckOthers';
  allowsRecording?: boolean;
}

// Browsers mix the sounds of pages and apps by themselves.
export const audioSession = {
  start: async (): Promise<void> => undefined,
  setMode: async (_change: Mode): Promise<void> => undefined,
  setActive: async (_active: boolean): Promise<void> => undefined,
};
