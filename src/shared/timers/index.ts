export {type TimerOptions, useTimer} from './useTimer';
export {useTimerBar} from './useTimerBar';
