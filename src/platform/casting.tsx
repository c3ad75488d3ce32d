/*
 * Implements the casting interface with Google Cast. `casting` holds the calls that work outside
 * React, while the hooks render a component again when the device, its playback or the network
 * changes.
 */
import {useNetInfo} from '@react-native-community/netinfo';
import {StyleSheet} from 'react-native';
import {CastButton, CastContext, useCastDevice, useMediaStatus, useRemoteMediaClient} from 'react-native-google-cast';

import type {Casting, CastSession, NativeCastButtonProps} from './casting.types';

/** Google Cast. */
export const casting: Casting = {
  getState: () => CastContext.getCastState(),
  onStateChange: listener => {
    const subscription = CastContext.onCastStateChanged(listener);
    return () => subscription.remove();
  },
  showDialog: () => CastContext.showCastDialog(),
  // Contrary to its types, this doesn't return a promise.
  showControls: async () => {
    // `await` also accepts a plain value, so callers get a promise either way. Chaining `then` to
    // the native result would throw.
    await CastContext.showExpandedControls();
  },
};

export function useCastSession(): CastSession {
  const client = useRemoteMediaClient();
  const device = useCastDevice();
  const status = useMediaStatus();
  // A missing status or a null player state becomes undefined, which stands for "not reported
  // yet".
  return {client, deviceName: device?.friendlyName, playStatus: status?.playerState ?? undefined};
}

/** Cast devices are only available on the local network. */
export function useIsOnLocalNetwork() {
  const {type} = useNetInfo();
  // An "unknown" type counts as local, so the result is true until the network type has been
  // determined.
  return type !== 'cellular' && type !== 'none';
}

export function NativeCastButton({tintColor, hitSlop}: NativeCastButtonProps) {
  return (
    <CastButton tintColor={tintColor} hitSlop={hitSlop} style={tintColor ? StyleSheet.absoluteFill : styles.default} />
  );
}

const styles = StyleSheet.create({default: {width: 24, height: 24}});
