import {addEventListener} from '@react-native-community/netinfo';

let isOffline = false;
addEventListener(({isConnected}) => {
  isOffline = isConnected === false;
});

export const network = {
  /** True only if the device has no connection at all, as in airplane mode. */
  isOffline: () => isOffline,
  onReturn: (listener: () => void): (() => void) => {
    let wasOffline = false;
    return addEventListener(({isConnected, isInternetReachable}) => {
      const isOfflineNow = isConnected === false || isInternetReachable === false;
      if (wasOffline && !isOfflineNow) listener();
      wasOffline = isOfflineNow;
    });
  },
};
