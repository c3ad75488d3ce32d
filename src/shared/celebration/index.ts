export {CheckMarkAnimation} from './CheckMarkAnimation';
export {APP_REVIEW_QUERY, useAppReview} from './useAppReview';
