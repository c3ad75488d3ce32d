import {lazyComponent, lazyScreen} from '@/shared/navigation';

export {loginFailure} from './components/loginFailure';
export {useRegisterAuthDevHandler} from './development/useRegisterAuthDevHandler';
export {isMagicLink} from './login/magicLink';
export {isMagicLinkDone, useLoginWithMagicLink} from './login/useLoginWithMagicLink';
export {LottieVexiaSplash as AnimatedSplash} from './splash/LottieVexiaSplash';

/** The whole app for somebody who isn't signed in. Whoever is doesn't load it; `preload()` has it ready in time. */
export const UnauthenticatedNavigator = lazyComponent(async () => (await import('./SignedOutStack')).SignedOutStack);

/** For the signed-in screens: whoever follows a link to an account with several coaches stays signed in until one is chosen. */
export const getSelectCoachScreen = lazyScreen(async () => (await import('./SelectCoachScreen')).SelectCoachScreen);
