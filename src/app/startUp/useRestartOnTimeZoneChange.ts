import {navigationRef} from '@/core/navigation';
import {appReloadLocks, updates} from '@/core/updates';
import {useAppStateEffect} from '@/core/useAppStateEffect';
import {timeZone} from '@/platform/timeZone';
import {isCovered} from '@/ui/overlays/layers';

/** Long enough for a tapped notification to open its screen. */
const SETTLED_AFTER_MS = 600;

/** On a tab, with nothing over it, recorded or being saved, a new start loses nothing but the tab. */
const isInTheMiddle = () => isCovered() || appReloadLocks.size > 0 || navigationRef.getRootState()?.routes.length !== 1;

const getTab = () => navigationRef.getCurrentRoute()?.key;
let tabLeft: string | undefined;

const onBackground = () => {
  tabLeft = getTab();
};

function onForeground() {
  if (!timeZone.isOutdated()) return;
  setTimeout(() => {
    if (!isInTheMiddle() && getTab() === tabLeft) updates.reloadApp();
  }, SETTLED_AFTER_MS);
}

/**
 * Who comes back in another time zone would go on with the days and hours of the one before: the app starts anew. Whoever is in
 * the middle of something, or opens another tab, is left alone until they come back the next time.
 */
export const useRestartOnTimeZoneChange = () => useAppStateEffect({onForeground, onBackground});
