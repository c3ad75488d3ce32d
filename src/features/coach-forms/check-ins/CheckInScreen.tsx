/*
 * Shows a submitted check-in if the route names a response, and otherwise starts a new one. For a
 * new one, the client's assigned form is looked up first; its id and locale then go to
 * CheckInFormScreen, which loads the questions itself.
 */
import {useQuery} from '@apollo/client/react';

import {CheckInDocument} from '@/api/operations/check-ins/CheckInForm.generated';
import {useMobileTranslation} from '@/i18n';
import {useParams} from '@/shared/navigation';
import {EmptyState, QueryContent} from '@/shared/screen';

import {CheckInFormScreen} from './CheckInFormScreen';
import {CheckInPreviewScreen} from './preview/CheckInPreviewScreen';

export function CheckInScreen() {
  // Opening the screen without params is valid and leads to a new check-in, as from the widget's
  // add button.
  const {coachFormResponseId, from, onComplete, isFirstCheckIn} = useParams('CheckInScreen') ?? {};
  return coachFormResponseId ? (
    <CheckInPreviewScreen responseId={coachFormResponseId} redirectTo={from} isFirstCheckIn={isFirstCheckIn} />
  ) : (
    <NewCheckIn onComplete={onComplete} />
  );
}

function NewCheckIn({onComplete}: {onComplete?: () => void}) {
  const {t} = useMobileTranslation({keyPrefix: 'check_in'});
  // The coach may have assigned another form since the last check-in.
  const query = useQuery(CheckInDocument, {fetchPolicy: 'no-cache'});
  return (
    <QueryContent
      query={query}
      select={({me}) => me?.profile?.assignedCheckInForm}
      whenMissing={
        <EmptyState illustration="PlannerIllustration" headline={t('no_form')} subtitle={t('no_form_body')} />
      }
      module="CheckInScreen"
    >
      {form => <CheckInFormScreen formId={form.id} locale={form.locale} onComplete={onComplete} />}
    </QueryContent>
  );
}
