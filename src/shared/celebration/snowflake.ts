export {flameBackdropAnimation} from './flame';
export {default as snowflakeAnimation} from '../../../assets/animations/snowflake.json';
