export {celebrateTraining} from './celebrateTraining';
export {CelebrationSheet} from './CelebrationSheet';
export {CheckMarkAnimation, isCelebrating} from './CheckMarkAnimation';
export {Confetti} from './Confetti';
export {FlameLottie, SnowflakeLottie} from './FlameLottie';
export {APP_REVIEW_QUERY, useAppReview} from './useAppReview';
export {useEncouragement} from './useEncouragement';
export {useOpenWhenIdle} from './useOpenWhenIdle';
