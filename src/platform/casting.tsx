import {useNetInfo} from '@react-native-community/netinfo';
import {StyleSheet} from 'react-native';
import {CastButton, CastContext, useCastDevice, useMediaStatus, useRemoteMediaClient} from 'react-native-google-cast';

import type {Casting, CastSession, NativeCastButtonProps} from './casting.types';

/** Videos on a television, through Google Cast. */
export const casting: Casting = {
  getState: () => CastContext.getCastState(),
  onStateChange: listener => {
    const subscription = CastContext.onCastStateChanged(listener);
    return () => subscription.remove();
  },
  showDialog: () => CastContext.showCastDialog(),
  // Its types promise an answer, and the phone gives none.
  showControls: async () => {
    await CastContext.showExpandedControls();
  },
};

export function useCastSession(): CastSession {
  const client = useRemoteMediaClient();
  const device = useCastDevice();
  const status = useMediaStatus();
  return {client, deviceName: device?.friendlyName, playStatus: status?.playerState ?? undefined};
}

/** Devices are reached over the local network. */
export function useIsOnLocalNetwork() {
  const {type} = useNetInfo();
  return type !== 'cellular' && type !== 'none';
}

export function NativeCastButton({tintColor, hitSlop}: NativeCastButtonProps) {
  return (
    <CastButton tintColor={tintColor} hitSlop={hitSlop} style={tintColor ? StyleSheet.absoluteFill : styles.own} />
  );
}

const styles = StyleSheet.create({own: {width: 24, height: 24}});
