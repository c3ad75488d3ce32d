import {navigationRef} from '@/core/navigation';
import type {AppRoutes} from '@/shared/navigation';
import {overlayStack} from '@/ui';
import {runWhenOverlaysClosed} from '@/ui/overlays/layers';

/** Nothing from outside may cover or close these: what they hold would be lost, or has to come first. */
const UNDISTURBED: readonly string[] = [
  'StartOnboardingScreen', // stays below the whole onboarding
  'GPSActivityTrackerScreen',
  'GPSCreateActivityTrackerScreen',
] satisfies (keyof AppRoutes)[];

/** A coach on air: whatever covers the screen takes the coach off it, in front of all clients. */
const isOnAir = (params: object | undefined) => Boolean((params as Partial<AppRoutes['LiveSessionScreen']>)?.isOnAir);

const isUndisturbed = () =>
  navigationRef.getRootState()?.routes.some(({name, params}) => UNDISTURBED.includes(name) || isOnAir(params)) ?? false;

const whenLeft = () =>
  new Promise<void>(resolve => {
    const stop = navigationRef.addListener('state', () => {
      if (isUndisturbed()) return;
      stop();
      resolve();
    });
  });

/**
 * Resolves when a screen may open from outside. An open question is answered with "Cancel": left open, its answer would hit the
 * new screen. The undisturbed screens are waited for, and what celebrates their end.
 */
export async function prepareToNavigate() {
  for (;;) {
    if (isUndisturbed()) await whenLeft();
    else if (overlayStack.dismissAll()) return;
    await new Promise<void>(runWhenOverlaysClosed);
  }
}
