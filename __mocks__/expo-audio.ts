export const setAudioModeAsync = jest.fn(async () => undefined);
