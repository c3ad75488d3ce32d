import {useEffect} from 'react';

import {navigationRef} from '@/core/navigation';
import {appReloadLocks, updates} from '@/core/updates';
import {useAppStateEffect} from '@/core/useAppStateEffect';
import {timeZone} from '@/platform/timeZone';
import {whenUncovered} from '@/ui/overlays/layers';

/** Nothing is lost by a new start on the first tab, to which it leads, while nothing is recorded or being saved. */
function isInTheMiddle() {
  const [tabs, ...others] = navigationRef.getRootState()?.routes ?? [];
  return appReloadLocks.size > 0 || !tabs || others.length > 0 || Boolean(tabs.state?.index);
}

let isWaiting = false;

function restartIfOutdated() {
  if (isWaiting || isInTheMiddle() || !timeZone.isOutdated()) return;
  isWaiting = true;
  // A tapped notification may be about to open its screen.
  whenUncovered(() => {
    isWaiting = false;
    if (!isInTheMiddle()) updates.reloadApp();
  });
}

/** Who comes back in another time zone would go on with the days and hours of the one before: the app starts anew. */
export function useRestartAfterJourney() {
  useAppStateEffect({onForeground: restartIfOutdated});
  useEffect(() => navigationRef.addListener('state', restartIfOutdated), []);
}
