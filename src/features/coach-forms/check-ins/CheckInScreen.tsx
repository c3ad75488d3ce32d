import {useQuery} from '@apollo/client/react';

import {CheckInDocument} from '@/api/operations/check-ins/CheckInForm.generated';
import {useParams} from '@/shared/navigation';
import {QueryContent} from '@/shared/screen';

import {CheckInFormScreen} from './CheckInFormScreen';
import {CheckInPreviewScreen} from './preview/CheckInPreviewScreen';

/** A new check-in on the form that the coach has assigned, or a sent one to look at and to change. */
export function CheckInScreen() {
  const {coachFormResponseId, from, onComplete, isFirstCheckIn} = useParams('CheckInScreen') ?? {};
  // The coach may have assigned another form since the last check-in.
  const query = useQuery(CheckInDocument, {fetchPolicy: 'no-cache'});
  return (
    <QueryContent query={query} select={({me}) => me?.profile} module="CheckInScreen">
      {({assignedCheckInForm: form}) => {
        if (!form) return null;
        if (!coachFormResponseId)
          return <CheckInFormScreen formId={form.id} locale={form.locale} onComplete={onComplete} />;
        return (
          <CheckInPreviewScreen
            responseId={coachFormResponseId}
            formId={form.id}
            locale={form.locale}
            redirectTo={from}
            isFirstCheckIn={isFirstCheckIn}
          />
        );
      }}
    </QueryContent>
  );
}
