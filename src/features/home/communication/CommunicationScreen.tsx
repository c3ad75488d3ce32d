import {useProfile} from '@/core/profile/useProfile';
import {useMessengerTranslation, useMobileTranslation} from '@/i18n';
import {EmptyState} from '@/shared/text';
import {ScrollView} from '@/ui';

import {useIsChatAvailable} from './useCommunicationTitle';

/** Where the conversation with the coach and the coach's groups are. */
export function CommunicationScreen() {
  const {t} = useMobileTranslation({keyPrefix: 'groups'});
  const {t: tMessenger} = useMessengerTranslation({keyPrefix: 'conversation.chat'});
  const {coachName} = useProfile();
  const isChatAvailable = useIsChatAvailable();
  return (
    <ScrollView f={1} bg="$surfaceSecondary" contentContainerStyle={{pt: '$64', pb: '$16'}}>
      <EmptyState
        illustration="PaperPlaneIllustration"
        headline={isChatAvailable ? coachName : t('groups_list_empty')}
        subtitle={isChatAvailable ? tMessenger('empty_body', {targetLabel: coachName}) : undefined}
      />
    </ScrollView>
  );
}
