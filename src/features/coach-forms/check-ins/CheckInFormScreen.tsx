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
  /** In which the form's texts are asked for. */
  locale?: string | null;
  /** The sent check-in that is being changed. */
  responseId?: string;
  /** Its answers. */
  initialFormData?: FormAnswers;
  /** The version of the form that it answers; the newest one for a new check-in. */
  coachFormVersionId?: string | null;
  /** Where "Close" leads; to the tabs without one. */
  redirectTo?: keyof AppRoutes;
  onComplete?: () => void;
}

/** A check-in to fill in, or to change. */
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
            <StartEvent formLength={form.sections[0]?.blocks?.length} />
            <CoachFormPage />
          </CoachFormProvider>
        </FormLanguage>
      )}
    </QueryContent>
  );
}

type FormToLoad = Pick<CheckInFormScreenProps, 'formId' | 'locale' | 'coachFormVersionId'>;

/** Past the cache: nothing that another screen loads may change a form while it is being filled in. */
function useCheckInFormData({formId, locale, coachFormVersionId}: FormToLoad) {
  if (!formId) throw new Error('formId is required');
  return useQuery(Check_In_Form_Data_QueryDocument, {
    variables: {formId, locale, coachFormVersionId},
    fetchPolicy: 'no-cache',
  });
}

/** Nothing where the form asks nothing, or a part of its questions has failed: they would never be asked. */
function getLoadedForm({me, fetchCoachForm: form}: Check_In_Form_Data_QueryQuery) {
  const formVersion = form?.formVersion;
  if (!formVersion?.sections?.length || formVersion.sections.some(({blocks}) => !blocks)) return null;
  const {sections} = formVersion;
  return {formVersion, sections, locale: form?.locale, profile: {firstName: me?.profile?.firstName ?? ''}};
}

/** Tells the statistics once, when the form is there. */
function StartEvent({formLength}: {formLength?: number}) {
  useOpeningEvent({feature: 'CheckIn', action: 'FormStarted', pageOrScreen: 'CheckInModal', formLength});
  return null;
}
