/*
 * Shows a submitted check-in with buttons to edit or delete it. Three sources feed it: the
 * response to display, the submitted answers that prefill the form, and the assigned form to edit
 * them in. The buttons wait for a complete response, and Edit also waits for the other two
 * sources. Editing replaces the preview through local state, without navigating.
 */
import {NetworkStatus} from '@apollo/client';
import {useQuery} from '@apollo/client/react';
import {useState} from 'react';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {CheckInDocument} from '@/api/operations/check-ins/CheckInForm.generated';
import {CheckInResponseDocument} from '@/api/operations/check-ins/CheckInResponse.generated';
import {useMobileTranslation} from '@/i18n';
import type {AppRoutes} from '@/shared/navigation';
import {QueryContent} from '@/shared/screen';
import {hasFieldFailed} from '@/shared/widgets';
import {Button, ScrollView, Skeleton, YStack} from '@/ui';
import {useFooterButtonInset} from '@/ui/inputs/useFooterButtonInset';

import {CheckInFormScreen} from '../CheckInFormScreen';

import {CheckInPreviewResponse} from './CheckInPreviewResponse';
import {useCheckInPreviewResponseDeletion} from './useCheckInPreviewResponseDeletion';
import {useCoachFormResponse} from './useCoachFormResponse';

interface CheckInPreviewScreenProps {
  responseId: string;
  /** Screen to open on "Close" after editing. Default: the tabs. */
  redirectTo?: keyof AppRoutes;
  /** The first check-in can't be edited or deleted. */
  isFirstCheckIn?: boolean;
}

export function CheckInPreviewScreen({responseId, redirectTo, isFirstCheckIn = false}: CheckInPreviewScreenProps) {
  const query = useCheckInResponseData(responseId);
  const answers = useCoachFormResponse(responseId);
  const assigned = useAssignedForm();
  const [isEditing, setIsEditing] = useState(false);
  // Added to the scroll content only when there are no buttons; otherwise Actions keeps the
  // distance from the bottom edge.
  const {bottom} = useSafeAreaInsets();
  const {checkInResponse} = query.data ?? {};
  // In a partial response, answers or block types may be missing.
  const isComplete = checkInResponse?.blocks?.every(block => !hasFieldFailed(query, block?.formBlock?.type));
  // An incomplete response is treated like none: nothing is selected for display and the buttons
  // are hidden. An empty list of blocks counts as complete, a missing list does not.
  const response = isComplete ? checkInResponse : undefined;
  // TypeScript narrows response through this constant, so response.id can be read below without
  // another check.
  const hasActions = response && !isFirstCheckIn;

  // All hooks run above this return, which keeps their order the same when editing starts.
  if (isEditing && assigned.form) {
    return (
      <CheckInFormScreen
        formId={assigned.form.id}
        locale={assigned.form.locale}
        responseId={responseId}
        initialFormData={answers.initialFormData}
        coachFormVersionId={response?.coachFormVersionId}
        redirectTo={redirectTo}
      />
    );
  }
  // While the assigned form is loading, onEdit is still passed, so that Actions can show Edit as
  // loading. Once it is certain that no form is assigned, onEdit is undefined and only Delete
  // remains.
  return (
    <YStack f={1} bg="$surfacePrimary">
      <QueryContent
        query={query}
        select={data => response && data}
        skeleton={<CheckInPreviewResponseLoading />}
        module="CheckInPreviewScreen"
      >
        {data => (
          <ScrollView f={1} contentContainerStyle={{p: '$16', pb: hasActions ? '$8' : bottom + 16}}>
            <CheckInPreviewResponse data={data} />
          </ScrollView>
        )}
      </QueryContent>
      {hasActions && (
        <Actions
          responseId={response.id}
          requiredData={[answers, assigned]}
          onEdit={assigned.isLoaded && !assigned.form ? undefined : () => setIsEditing(true)}
        />
      )}
    </YStack>
  );
}

/**
 * Asks the server on mount even if the response is cached, so a check-in that has been edited
 * since shows its new answers.
 */
const useCheckInResponseData = (id: string) =>
  useQuery(CheckInResponseDocument, {variables: {id}, fetchPolicy: 'network-only'});

/** Submitted check-ins are edited in the currently assigned form. */
function useAssignedForm() {
  // The result is neither read from the cache nor written to it.
  const {data, error, networkStatus, refetch} = useQuery(CheckInDocument, {fetchPolicy: 'no-cache'});
  const form = data?.me?.profile?.assignedCheckInForm;
  // A form that has arrived is enough, even next to an error. Without one, a profile and no error
  // are required, which tells "no form assigned" from "could not find out".
  const isLoaded = Boolean(form || (data?.me?.profile && !error));
  // The statuses from ready upwards, ready and error, mean that the request has ended. A request
  // under way has a lower status and so does not count as failed.
  return {
    form,
    isLoaded,
    hasFailed: !isLoaded && networkStatus >= NetworkStatus.ready,
    // Swallows the rejection, which would otherwise go unhandled.
    retry: () => void refetch().catch(() => undefined),
  };
}

const CheckInPreviewResponseLoading = () => (
  <YStack f={1} p="$16" jc="space-between">
    <Skeleton h="$32" />
    <Skeleton h="$20" />
    <Skeleton h="$20" />
    <Skeleton h="$12" />
  </YStack>
);

interface ActionsProps {
  responseId: string;
  /** Data that editing depends on. Without the submitted answers, the form would open empty and overwrite them. */
  requiredData: {isLoaded: boolean; hasFailed: boolean; retry: () => void}[];
  /** Undefined if the check-in can't be edited. */
  onEdit?: () => void;
}

function Actions({responseId, requiredData, onEdit}: ActionsProps) {
  const {t} = useMobileTranslation();
  const {isDeleting, askToDelete} = useCheckInPreviewResponseDeletion(responseId);
  const bottom = useFooterButtonInset();
  // A failure takes precedence over loading: the retry button replaces Edit and reloads only what
  // failed. Delete stays available, as it needs nothing but the response id.
  const failed = requiredData.filter(({hasFailed}) => hasFailed);
  return (
    <YStack px="$16" pt="$8" pb={bottom} gap="$8">
      {failed.length > 0 ? (
        <Button colorVariant="secondary" text={t('error.load')} onPress={() => failed.forEach(({retry}) => retry())} />
      ) : (
        onEdit && (
          <Button
            text={t('common.edit')}
            loading={requiredData.some(({isLoaded}) => !isLoaded)}
            disabled={isDeleting}
            onPress={onEdit}
          />
        )
      )}
      <Button colorVariant="negative" text={t('common.delete')} loading={isDeleting} onPress={askToDelete} />
    </YStack>
  );
}
