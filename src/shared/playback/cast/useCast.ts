/*
 * Combines the cast session with functions that open its dialogs, and runs the status tracking
 * wherever it is used.
 */
import {casting, useCastSession} from '@/platform/casting';

import {useTrackCastStatus} from './useTrackCastStatus';

/**
 * Callers get no promise back, so a dialog that fails to open only logs a warning.
 */
const logFailure = (opening: Promise<unknown>) => void opening.catch((error: unknown) => console.warn(error));
const showCastControls = () => logFailure(casting.showControls());
const showCastDialog = () => logFailure(casting.showDialog());

export function useCast() {
  const {client, deviceName, playStatus} = useCastSession();
  useTrackCastStatus();
  return {client, deviceName, playStatus, isCastConnected: client !== null, showCastControls, showCastDialog};
}
