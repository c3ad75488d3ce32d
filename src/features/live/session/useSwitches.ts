import {useEffect, useState} from 'react';
import {z} from 'zod';

import {ownRecord} from '@/core/storage/ownRecord';

const switches = z.object({
  isMuted: z.boolean(),
  isCameraOn: z.boolean(),
  /** When this phone started the session, by its own clock. */
  startedAt: z.number().optional(),
});

const liveSwitches = ownRecord('LIVE_SWITCHES', switches, {isMuted: false, isCameraOn: true}, {keptFor: {days: 1}});

/**
 * What a coach has switched off stays off, also after a reload in the middle of the session. The record is only read at first: a
 * logout that wipes it must not switch anything on.
 */
export function useSwitches(liveSessionId: string) {
  const [record] = useState(() => liveSwitches(liveSessionId));
  const [current, setCurrent] = useState(record.read);
  useEffect(() => void record.write(current), [record, current]);
  /** For a session that hasn't begun after all: its next start is a new one. What is off now stays off. */
  const forget = record.remove;
  return {switches: current, setSwitches: setCurrent, forget};
}
