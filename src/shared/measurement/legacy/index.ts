export {Unit} from './Unit';
