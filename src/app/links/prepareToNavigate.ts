import {navigationRef} from '@/core/navigation';
import type {AppRoutes} from '@/shared/navigation';
import {overlayStack} from '@/ui';
import {runWhenOverlaysClosed} from '@/ui/overlays/openOverlays';

/** Links and notifications must not cover these screens. The user could lose data, or has to finish them first. */
const UNINTERRUPTIBLE: readonly string[] = [
  'StartOnboardingScreen', // the bottom screen of the whole onboarding
  'GPSActivityTrackerScreen',
  'GPSCreateActivityTrackerScreen',
] satisfies (keyof AppRoutes)[];

/** Covering this screen would end the coach's broadcast. */
const isOnAir = (params: object | undefined) => Boolean((params as Partial<AppRoutes['LiveSessionScreen']>)?.isOnAir);

const isUninterruptible = () =>
  navigationRef.getRootState()?.routes.some(({name, params}) => UNINTERRUPTIBLE.includes(name) || isOnAir(params)) ??
  false;

const waitUntilLeft = () =>
  new Promise<void>(resolve => {
    const unsubscribe = navigationRef.addListener('state', () => {
      if (isUninterruptible()) return;
      unsubscribe();
      resolve();
    });
  });

/**
 * Resolves when a link or notification may open its screen. Cancels open dialogs, because their buttons would act on the new
 * screen. Waits until the user has left uninterruptible screens and closed the celebrations that follow them.
 */
export async function prepareToNavigate() {
  for (;;) {
    if (isUninterruptible()) await waitUntilLeft();
    else if (overlayStack.dismissAll()) return;
    await new Promise<void>(runWhenOverlaysClosed);
  }
}
