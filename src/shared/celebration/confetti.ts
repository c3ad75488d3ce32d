export {default as confettiAnimation} from '../../../assets/animations/confetti.json';
