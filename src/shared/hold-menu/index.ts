export {HoldItem} from './HoldItem';
export type {HoldMenuItem} from './MenuRow';
export {DEPRECATED_REACTION_LIST, REACTION_LIST} from './reactions/emojiDrawings';
export {LottieReaction} from './reactions/LottieReaction';
