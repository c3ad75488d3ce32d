import {navigationRef} from '@/core/navigation';
import {appReloadLocks, updates} from '@/core/updates';
import {useAppStateEffect} from '@/core/useAppStateEffect';
import {timeZone} from '@/platform/timeZone';
import {isCovered} from '@/ui/overlays/layers';

/** Long enough for a tapped notification to open its screen. */
const SETTLED_AFTER_MS = 600;

/** Nothing is lost by a new start on the first tab, to which it leads, while nothing lies over it, is recorded or being saved. */
function isInTheMiddle() {
  const [tabs, ...others] = navigationRef.getRootState()?.routes ?? [];
  return isCovered() || appReloadLocks.size > 0 || !tabs || others.length > 0 || Boolean(tabs.state?.index);
}

function restartIfOutdated() {
  if (!timeZone.isOutdated()) return;
  setTimeout(() => {
    if (!isInTheMiddle()) updates.reloadApp();
  }, SETTLED_AFTER_MS);
}

/**
 * Who comes back in another time zone would go on with the days and hours of the one before: the app starts anew. Whoever is in
 * the middle of something is left alone until they come back the next time.
 */
export const useRestartAfterJourney = () => useAppStateEffect({onForeground: restartIfOutdated});
