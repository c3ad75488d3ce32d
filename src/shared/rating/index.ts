export {ExerciseExhaustionIcon} from './ExerciseExhaustionIcon';
export {RatingCard} from './RatingCard';
export {RatingCardAnimatedView} from './RatingCardAnimatedView';
export {RatingCardLabel} from './RatingCardLabel';
export {ChallengeRatings, EnjoymentRatings, type RatingOption} from './ratingScales';
