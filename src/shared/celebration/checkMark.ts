// A separate module, so that the animation is only loaded when needed.
export {default as checkMark} from '../../../assets/animations/checkMark.json';
