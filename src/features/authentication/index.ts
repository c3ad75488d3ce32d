export {useRegisterAuthDevHandler} from './development/useRegisterAuthDevHandler';
export {isMagicLink} from './login/magicLink';
export {useLoginWithMagicLink} from './login/useLoginWithMagicLink';
export {LottieVexiaSplash as AnimatedSplash} from './splash/LottieVexiaSplash';
export {UnauthenticatedNavigator} from './UnauthenticatedNavigator';
