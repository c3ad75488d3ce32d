import {z} from 'zod';

import {useConst} from '@/core/react/useConst';
import {userRecord} from '@/core/storage/userRecord';
import {usePersistedState} from '@/shared/form';

const toggles = z.object({
  isMuted: z.boolean(),
  isCameraOn: z.boolean(),
  /** Device time when the coach started the session. */
  startedAt: z.number().optional(),
});

const togglesRecord = userRecord(
  'LIVE_SWITCHES',
  toggles,
  {isMuted: false, isCameraOn: true},
  {expiresAfter: {days: 1}},
);

/** Persisted, so that a muted microphone stays muted if the app restarts during the session. */
export function useMediaToggles(liveSessionId: string) {
  const record = useConst(() => togglesRecord(liveSessionId));
  const [toggles, setToggles] = usePersistedState(record);
  /** Deletes the stored values if the session didn't start. The current state stays. */
  const clearToggles = record.remove;
  return {toggles, setToggles, clearToggles};
}
