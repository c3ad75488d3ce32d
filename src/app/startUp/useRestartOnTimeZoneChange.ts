import {navigationRef} from '@/core/navigation';
import {appReloadLocks, updates} from '@/core/updates';
import {useAppStateEffect} from '@/core/useAppStateEffect';
import {timeZone} from '@/platform/timeZone';
import {hasOpenOverlay} from '@/ui/overlays/openOverlays';

/** Gives a tapped notification time to open its screen. */
const RESTART_DELAY_MS = 600;

/** Whether a restart would lose more than the current tab. */
const isBusy = () => hasOpenOverlay() || appReloadLocks.size > 0 || navigationRef.getRootState()?.routes.length !== 1;

const getCurrentTab = () => navigationRef.getCurrentRoute()?.key;
let lastTab: string | undefined;

const onBackground = () => {
  lastTab = getCurrentTab();
};

function onForeground() {
  if (!timeZone.isOutdated()) return;
  setTimeout(() => {
    if (!isBusy() && getCurrentTab() === lastTab) updates.reloadApp();
  }, RESTART_DELAY_MS);
}

/**
 * On phones, `Date` keeps the time zone in which the app was started, so the app restarts when the user returns to it in another
 * one. If the user is busy or switches tabs, it tries again the next time.
 */
export const useRestartOnTimeZoneChange = () => useAppStateEffect({onForeground, onBackground});
