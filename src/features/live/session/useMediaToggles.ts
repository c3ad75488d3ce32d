import {z} from 'zod';

import {useConst} from '@/core/react/useConst';
import {userRecord} from '@/core/storage/userRecord';
import {usePersistedState} from '@/shared/form';

const switches = z.object({
  isMuted: z.boolean(),
  isCameraOn: z.boolean(),
  /** When this phone started the session, by its own clock. */
  startedAt: z.number().optional(),
});

const liveSwitches = userRecord(
  'LIVE_SWITCHES',
  switches,
  {isMuted: false, isCameraOn: true},
  {expiresAfter: {days: 1}},
);

/** What a coach has switched off stays off, also after a reload in the middle of the session. */
export function useMediaToggles(liveSessionId: string) {
  const record = useConst(() => liveSwitches(liveSessionId));
  const [switches, setSwitches] = usePersistedState(record);
  /** For a session that hasn't begun after all: its next start is a new one. What is off now stays off. */
  const forget = record.remove;
  return {switches, setSwitches, forget};
}
