/*
 * Loads the published health assessment in the user's language and shows it as a coach form, with
 * a skeleton while loading and a retry screen if there is no usable form.
 */
import {CoachFormType} from '@/api/schemaTypes.generated';
import {useOpeningEvent} from '@/core/analytics/useAnalyticsTracker';
import {useProfile} from '@/core/profile/useProfile';
import {CoachFormPage, CoachFormProvider, CoachFormSkeleton} from '@/features/coach-forms/engine';
import {ErrorScreen} from '@/shared/errors';

import {snoozeHealthAssessment} from './snooze';
import {useHealthAssessmentData} from './useHealthAssessmentData';

/** Closing the form snoozes it for a week. */
export function HealthAssessmentFormScreen() {
  const {locale, firstName} = useProfile();
  // `TodaySurveys` uses the same fallback language, so its check before opening this screen asks
  // for the same form.
  const {loading, error, hasData, sections, formVersion, refetch} = useHealthAssessmentData(locale || 'en-US');
  useOpeningEvent({feature: 'HealthAssessment', action: 'FormStarted', pageOrScreen: 'HealthAssessmentFormScreen'});

  if (loading) return <CoachFormSkeleton />;
  // Also reached without an `error`, if the coach has no published form or it has no sections. The
  // last two checks narrow the types for the provider.
  if (!hasData || !sections || !formVersion)
    return <ErrorScreen error={error} module="HealthAssessmentFormScreen" onPressRetry={refetch} />;
  return (
    <CoachFormProvider
      sections={sections}
      formVersion={formVersion}
      profile={{firstName: firstName ?? ''}}
      formType={CoachFormType.HealthAssessment}
    >
      <CoachFormPage onClose={snoozeHealthAssessment} />
    </CoachFormProvider>
  );
}
