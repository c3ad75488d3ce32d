import {keyValueStore} from '@/platform/keyValueStore';
import {routeJournal} from '@/platform/locationJournal';

import type {AppRoutes} from '@/shared/navigation';

import type {GPSActivityType} from './track';

const KEY = 'UNFINISHED_GPS_ACTIVITY';

type SaveScreenParams = AppRoutes['GPSCreateActivityTrackerScreen'];

interface UnfinishedActivity {
  type: GPSActivityType;
  /** Nobody else who signs in on this phone gets to see it. */
  profileId: string;
  /** What the save screen was opened with, but the route: that one stands in the journal. */
  result?: Omit<SaveScreenParams, 'type' | 'routeCoordinates' | 'onSave'>;
  comment?: string;
  rating?: number | null;
  /** The server may have it already, should its answer have been lost. */
  isSent?: boolean;
}

const read = () => JSON.parse(keyValueStore.get(KEY) ?? 'null') as UnfinishedActivity | null;
const write = (activity: UnfinishedActivity) => keyValueStore.set(KEY, JSON.stringify(activity));

function clear() {
  keyValueStore.remove(KEY);
  routeJournal.clear();
}

/** The activity that the client records or has yet to save. It is kept until that has happened, whatever becomes of the app. */
export const unfinishedActivity = {
  read,
  clear,
  /** Starts recording, or goes on where the app was interrupted. */
  goOnOrBegin: ({type, profileId}: Pick<UnfinishedActivity, 'type' | 'profileId'>) => {
    const activity = read();
    if (activity?.type === type && activity.profileId === profileId && !activity.result) return;
    write({type, profileId});
    routeJournal.begin();
  },
  finish: (result: NonNullable<UnfinishedActivity['result']>) => {
    const activity = read();
    if (activity) write({...activity, result});
  },
  /** One that is being saved while the client records the next has no place here any more: then nothing happens. */
  ofResult: (endedAt: number) => {
    const isKept = () => read()?.result?.endedAt === endedAt;
    return {
      read: () => (isKept() ? read() : null),
      change: (changes: Partial<Pick<UnfinishedActivity, 'comment' | 'rating' | 'isSent'>>) => {
        if (isKept()) write({...read()!, ...changes});
      },
      clear: () => {
        if (isKept()) clear();
      },
    };
  },
};
