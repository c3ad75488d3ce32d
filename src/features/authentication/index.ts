import {lazyComponent, lazyScreen} from '@/shared/navigation';

export {loginErrorToast} from './components/loginErrorToast';
export {useRegisterAuthDevHandler} from './development/useRegisterAuthDevHandler';
export {isMagicLink} from './login/magicLink';
export {isMagicLinkDone, useLoginWithMagicLink} from './login/useLoginWithMagicLink';
export {LottieVexiaSplash as AnimatedSplash} from './splash/LottieVexiaSplash';

/** Loaded only if the user is logged out. Call `preload()` early. */
export const UnauthenticatedNavigator = lazyComponent(async () => (await import('./SignedOutStack')).SignedOutStack);

/**
 * Also used while logged in: opening a login link of an account with several coaches keeps the current login until the
 * user selects one.
 */
export const getSelectCoachScreen = lazyScreen(async () => (await import('./SelectCoachScreen')).SelectCoachScreen);
