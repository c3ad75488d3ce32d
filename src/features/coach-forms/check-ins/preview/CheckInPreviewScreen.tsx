import {useQuery} from '@apollo/client/react';
import {useState} from 'react';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {CheckInResponseDocument} from '@/api/operations/check-ins/CheckInResponse.generated';
import {useMobileTranslation} from '@/i18n';
import type {AppRoutes} from '@/shared/navigation';
import {QueryContent} from '@/shared/screen';
import {Button, ScrollView, Skeleton, YStack} from '@/ui';

import {CheckInFormScreen} from '../CheckInFormScreen';

import {CheckInPreviewResponse} from './CheckInPreviewResponse';
import {useCheckInPreviewResponseDeletion} from './useCheckInPreviewResponseDeletion';
import {useCoachFormResponse} from './useCoachFormResponse';

interface CheckInPreviewScreenProps {
  responseId: string;
  /** The check-in form that the client has now, and its language. */
  formId: string;
  locale?: string | null;
  /** Where "Close" leads after a change. */
  redirectTo?: keyof AppRoutes;
  /** It can neither be changed nor deleted. */
  isFirstCheckIn?: boolean;
}

/** A check-in that was sent, and the ways to change or delete it. */
export function CheckInPreviewScreen({
  responseId,
  formId,
  locale,
  redirectTo,
  isFirstCheckIn = false,
}: CheckInPreviewScreenProps) {
  const query = useCheckInResponseData(responseId);
  const answers = useCoachFormResponse(responseId);
  const [isEditing, setIsEditing] = useState(false);
  const {bottom} = useSafeAreaInsets();
  const response = query.data?.checkInResponse;
  const hasActions = response && !isFirstCheckIn;

  if (isEditing) {
    return (
      <CheckInFormScreen
        formId={formId}
        locale={locale}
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
        select={data => data.checkInResponse && data}
        skeleton={<CheckInPreviewResponseLoading />}
        module="CheckInPreviewScreen"
      >
        {data => (
          <ScrollView f={1} contentContainerStyle={{p: '$16', pb: bottom + (hasActions ? ACTIONS_HEIGHT : 0) + 16}}>
            <CheckInPreviewResponse data={data} />
          </ScrollView>
        )}
      </QueryContent>
      {hasActions && <Actions responseId={response.id} answers={answers} onEdit={() => setIsEditing(true)} />}
    </YStack>
  );
}

const useCheckInResponseData = (id: string) =>
  useQuery(CheckInResponseDocument, {variables: {id}, fetchPolicy: 'network-only'});

/** Above the safe area. */
const ACTIONS_HEIGHT = 120;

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
  answers: ReturnType<typeof useCoachFormResponse>;
  onEdit: () => void;
}

function Actions({responseId, answers, onEdit}: ActionsProps) {
  const {t} = useMobileTranslation();
  const {isDeleting, askToDelete} = useCheckInPreviewResponseDeletion(responseId);
  const {bottom} = useSafeAreaInsets();
  return (
    <YStack
      position="absolute"
      bottom={0}
      w="100%"
      px="$16"
      pt="$8"
      pb={Math.max(bottom, 16)}
      gap="$8"
      bg="$surfacePrimary"
    >
      {answers.hasFailed ? (
        <Button colorVariant="secondary" text={t('error.load')} onPress={answers.retry} />
      ) : (
        // Without the answers the form would begin empty, and take the place of what was sent.
        <Button text={t('common.edit')} loading={!answers.initialFormData} disabled={isDeleting} onPress={onEdit} />
      )}
      <Button colorVariant="negative" text={t('common.delete')} loading={isDeleting} onPress={askToDelete} />
    </YStack>
  );
}
