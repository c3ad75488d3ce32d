import {useTodayScreenHealthAssessment} from './useTodayScreenHealthAssessment';
import {useTodayScreenNpsSurvey} from './useTodayScreenNpsSurvey';

/** What the Today screen opens by itself, one after the other. It draws nothing, so that its waiting redraws nothing. */
export function TodaySurveys() {
  useTodayScreenHealthAssessment();
  useTodayScreenNpsSurvey();
  return null;
}
