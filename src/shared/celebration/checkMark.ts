// A module of its own, so that the drawing loads when it is first needed.
export {default as checkMark} from '../../../assets/animations/checkMark.json';
