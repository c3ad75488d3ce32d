interface Mode {
  interruptionMode?: 'mixWithOthers' | 'doNotMix' | 'duckOthers';
  allowsRecording?: boolean;
}

// Browsers mix the sounds of pages and apps by themselves.
export const audioSession = {
  setMode: async (_change: Mode): Promise<void> => undefined,
  setActive: async (_active: boolean): Promise<void> => undefined,
};
