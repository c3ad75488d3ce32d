import {lazyScreen} from '@/shared/navigation';

/** For the signed-in screens: whoever follows a link to an account with several coaches stays signed in until one is chosen. */
export const getSelectCoachScreen = lazyScreen(async () => (await import('./SelectCoachScreen')).SelectCoachScreen);
