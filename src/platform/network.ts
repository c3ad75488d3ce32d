import {addEventListener} from '@react-native-community/netinfo';

/** The phone's way to the internet. */
export const network = {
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
