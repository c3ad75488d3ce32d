import {addEventListener} from '@react-native-community/netinfo';

let isOffline = false;
addEventListener(({isConnected}) => {
  isOffline = isConnected === false;
});

export const network = {
  /** Whether the phone knows that it has no connection, as in airplane mode. */
  isOffline: () => isOffline,
  /** Calls back when there is one again. */
  onReturn: (listener: () => void): (() => void) => {
    let wasMissing = false;
    return addEventListener(({isConnected, isInternetReachable}) => {
      const isMissing = isConnected === false || isInternetReachable === false;
      if (wasMissing && !isMissing) listener();
      wasMissing = isMissing;
    });
  },
};
