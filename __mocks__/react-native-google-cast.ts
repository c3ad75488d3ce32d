// A phone without a television near it.
const subscription = {remove: () => undefined};

export const CastContext = {
  getCastState: async () => 'noDevicesAvailable',
  onCastStateChanged: () => subscription,
  showCastDialog: jest.fn(async () => true),
  // On a phone it answers nothing, not even later.
  showExpandedControls: jest.fn(),
};
export const useRemoteMediaClient = () => null;
export const useCastDevice = () => null;
export const useMediaStatus = () => null;
export const CastButton = 'CastButton';
