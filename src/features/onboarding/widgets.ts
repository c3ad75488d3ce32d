/*
 * Declares two widgets whose modules are loaded through dynamic imports handed to `lazyWidget`.
 */
import {lazyWidget} from '@/shared/widgets';

export const FeedbackWidget = lazyWidget(async () => (await import('./feedback/widget/FeedbackWidget')).FeedbackWidget);

export const OnboardingTasksWidget = lazyWidget(
  async () => (await import('./tasks/OnboardingTasksWidget')).OnboardingTasksWidget,
);
