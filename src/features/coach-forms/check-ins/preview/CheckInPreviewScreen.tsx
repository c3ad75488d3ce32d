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
  /** Where "Close" leads after a change. */
  redirectTo?: keyof AppRoutes;
  /** It can neither be changed nor deleted. */
  isFirstCheckIn?: boolean;
}

/** A check-in that was sent, and the ways to change or delete it. */
export function CheckInPreviewScreen({responseId, redirectTo, isFirstCheckIn = false}: CheckInPreviewScreenProps) {
  const query = useCheckInResponseData(responseId);
  const answers = useCoachFormResponse(responseId);
  const assigned = useAssignedForm();
  const [isEditing, setIsEditing] = useState(false);
  const {bottom} = useSafeAreaInsets();
  const {checkInResponse} = query.data ?? {};
  // Half an answer may lack all that the client has answered, or how to show it.
  const isWhole = checkInResponse?.blocks?.every(block => !hasFieldFailed(query, block?.formBlock?.type));
  const response = isWhole ? checkInResponse : undefined;
  const hasActions = response && !isFirstCheckIn;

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
          needed={[answers, assigned]}
          onEdit={assigned.isKnown && !assigned.form ? undefined : () => setIsEditing(true)}
        />
      )}
    </YStack>
  );
}

const useCheckInResponseData = (id: string) =>
  useQuery(CheckInResponseDocument, {variables: {id}, fetchPolicy: 'network-only'});

/** The form that the client has now: a sent check-in is changed in it, as long as there is one. */
function useAssignedForm() {
  const {data, error, networkStatus, refetch} = useQuery(CheckInDocument, {fetchPolicy: 'no-cache'});
  const form = data?.me?.profile?.assignedCheckInForm;
  const isKnown = Boolean(form || (data?.me?.profile && !error));
  return {
    form,
    isKnown,
    hasFailed: !isKnown && networkStatus >= NetworkStatus.ready,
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
  /** Without the answers the form would begin empty, and take the place of what was sent. */
  needed: {isKnown: boolean; hasFailed: boolean; retry: () => void}[];
  /** Nothing where it can't be changed. */
  onEdit?: () => void;
}

function Actions({responseId, needed, onEdit}: ActionsProps) {
  const {t} = useMobileTranslation();
  const {isDeleting, askToDelete} = useCheckInPreviewResponseDeletion(responseId);
  const bottom = useFooterButtonInset();
  const failed = needed.filter(({hasFailed}) => hasFailed);
  return (
    <YStack px="$16" pt="$8" pb={bottom} gap="$8">
      {failed.length > 0 ? (
        <Button colorVariant="secondary" text={t('error.load')} onPress={() => failed.forEach(({retry}) => retry())} />
      ) : (
        onEdit && (
          <Button
            text={t('common.edit')}
            loading={needed.some(({isKnown}) => !isKnown)}
            disabled={isDeleting}
            onPress={onEdit}
          />
        )
      )}
      <Button colorVariant="negative" text={t('common.delete')} loading={isDeleting} onPress={askToDelete} />
    </YStack>
  );
}
