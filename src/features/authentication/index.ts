export {useRegisterAuthDevHandler} from './development/useRegisterAuthDevHandler';
export {isMagicLink} from './login/magicLink';
export {isMagicLinkDone, useLoginWithMagicLink} from './login/useLoginWithMagicLink';
export {getSelectCoachScreen} from './getSelectCoachScreen';
export {LottieVexiaSplash as AnimatedSplash} from './splash/LottieVexiaSplash';
export {UnauthenticatedNavigator} from './UnauthenticatedNavigator';
