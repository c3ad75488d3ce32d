export {default as flameAnimation} from '../../../assets/animations/flame.json';
export {default as flameBackdropAnimation} from '../../../assets/animations/flameBackdrop.json';
