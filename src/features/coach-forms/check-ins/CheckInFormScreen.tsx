import {useQuery} from '@apollo/client/react';

import {
  Check_In_Form_Data_QueryDocument,
  type Check_In_Form_Data_QueryQuery,
} from '@/api/operations/check-ins/CheckInForm.generated';
import {CoachFormType} from '@/api/schemaTypes.generated';
import {useOpeningEvent} from '@/core/analytics/useAnalyticsTracker';
import type {AppRoutes} from '@/shared/navigation';
import {QueryContent} from '@/shared/screen';

import {CoachFormPage} from '../engine/CoachFormPage';
import {CoachFormProvider} from '../engine/CoachFormProvider';
import {CoachFormSkeleton} from '../engine/CoachFormSkeleton';
import {FormLanguage} from '../engine/FormLanguage';
import type {FormAnswers} from '../model/form.types';

interface CheckInFormScreenProps {
  formId: string;
  locale?: string | null;
  /** Set when editing a submitted check-in. */
  responseId?: string;
  initialFormData?: FormAnswers;
  /** Default: the latest version. */
  coachFormVersionId?: string | null;
  /** Screen to open on "Close". Default: the tabs. */
  redirectTo?: keyof AppRoutes;
  onComplete?: () => void;
}

export function CheckInFormScreen({
  formId,
  locale,
  responseId,
  initialFormData,
  coachFormVersionId,
  redirectTo,
  onComplete,
}: CheckInFormScreenProps) {
  const query = useCheckInFormData({formId, locale, coachFormVersionId});
  return (
    <QueryContent query={query} select={getLoadedForm} skeleton={<CoachFormSkeleton />} module="CheckInFormScreen">
      {form => (
        <FormLanguage locale={form.locale} placeholder={<CoachFormSkeleton />}>
          <CoachFormProvider
            sections={form.sections}
            formVersion={form.formVersion}
            profile={form.profile}
            formType={CoachFormType.CheckIn}
            responseId={responseId}
            initialFormData={initialFormData}
            redirectToAfterCheckIn={redirectTo}
            onComplete={onComplete}
          >
            <TrackFormStarted formLength={form.sections[0]?.blocks?.length} />
            <CoachFormPage />
          </CoachFormProvider>
        </FormLanguage>
      )}
    </QueryContent>
  );
}

type CheckInFormVariables = Pick<CheckInFormScreenProps, 'formId' | 'locale' | 'coachFormVersionId'>;

/** Not cached: a query of another screen must not change the form while it's being filled in. */
function useCheckInFormData({formId, locale, coachFormVersionId}: CheckInFormVariables) {
  if (!formId) throw new Error('formId is required');
  return useQuery(Check_In_Form_Data_QueryDocument, {
    variables: {formId, locale, coachFormVersionId},
    fetchPolicy: 'no-cache',
  });
}

/** Null if the form is empty or incomplete. Otherwise, questions that failed to load would be skipped. */
function getLoadedForm({me, fetchCoachForm: form}: Check_In_Form_Data_QueryQuery) {
  const formVersion = form?.formVersion;
  if (!formVersion?.sections?.length || formVersion.sections.some(({blocks}) => !blocks)) return null;
  const {sections} = formVersion;
  return {formVersion, sections, locale: form?.locale, profile: {firstName: me?.profile?.firstName ?? ''}};
}

/** A separate component, so that the event is sent once the form has loaded. */
function TrackFormStarted({formLength}: {formLength?: number}) {
  useOpeningEvent({feature: 'CheckIn', action: 'FormStarted', pageOrScreen: 'CheckInModal', formLength});
  return null;
}
