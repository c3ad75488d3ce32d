import {ProfileAppWidgetName} from '@/api/schemaTypes.generated';
import {HealthIntegrationBannerWidget, StepsWidget} from '@/features/activities';
import {WeightGoalWidget, WeightWidget} from '@/features/coach-forms';
import {FoodDiaryWidget} from '@/features/food-diary';
import type {WidgetComponent} from '@/shared/widgets';

import {CalendarStripWidget} from './CalendarStripWidget';
import {PaymentErrorAlertWidget} from './PaymentErrorAlertWidget';

/** Every widget that a tab can show. The server says which, where and in which order; names without a line here draw nothing. */
const widgets: Partial<Record<ProfileAppWidgetName, WidgetComponent>> = {
  [ProfileAppWidgetName.CalendarStrip]: CalendarStripWidget,
  [ProfileAppWidgetName.FoodDiary]: FoodDiaryWidget,
  [ProfileAppWidgetName.HealthIntegrationBanner]: HealthIntegrationBannerWidget,
  [ProfileAppWidgetName.PaymentError]: PaymentErrorAlertWidget,
  [ProfileAppWidgetName.Steps]: StepsWidget,
  [ProfileAppWidgetName.Weight]: WeightWidget,
  [ProfileAppWidgetName.WeightGoal]: WeightGoalWidget,
};

export const getWidget = (name: ProfileAppWidgetName): WidgetComponent | null => widgets[name] ?? null;
