import {lazyWidget} from '@/shared/widgets';

export const FeedbackWidget = lazyWidget(async () => (await import('./feedback/widget/FeedbackWidget')).FeedbackWidget);
