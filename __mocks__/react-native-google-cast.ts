// There are no Cast devices nearby.
const subscription = {remove: () => undefined};

export const CastContext = {
  getCastState: async () => 'noDevicesAvailable',
  onCastStateChanged: () => subscription,
  showCastDialog: jest.fn(async () => true),
  // Contrary to its types, this doesn't return a promise.
  showExpandedControls: jest.fn(),
};
export const useRemoteMediaClient = () => null;
export const useCastDevice = () => null;
export const useMediaStatus = () => null;
export const CastButton = 'CastButton';
