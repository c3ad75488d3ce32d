// A phone without a television near it.
const subscription = {remove: () => undefined};

export const CastContext = {
  getCastState: async () => 'noDevicesAvailable',
  onCastStateChanged: () => subscription,
  showCastDialog: jest.fn(async () => true),
  showExpandedControls: jest.fn(async () => true),
};
export const useRemoteMediaClient = () => null;
export const useCastDevice = () => null;
export const useMediaStatus = () => null;
export const CastButton = 'CastButton';
