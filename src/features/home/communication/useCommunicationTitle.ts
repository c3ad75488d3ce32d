import {CoachProductType} from '@/api/schemaTypes.generated';
import {useProfile} from '@/core/profile/useProfile';
import {useMessengerTranslation, useMobileTranslation} from '@/i18n';

/** A client may write to the coach, or is invited to upgrade in the place of the conversation. */
export function useIsChatAvailable() {
  const {productType, settings} = useProfile();
  return Boolean((productType === CoachProductType.Basic && settings.enableUpsellInApp) || settings.chatEnabled);
}

/** What the tab is called: "Chat", or "Groups" for a client who has nothing else there. */
export function useCommunicationTitle() {
  const isChatAvailable = useIsChatAvailable();
  const {t: tMessenger} = useMessengerTranslation();
  const {t} = useMobileTranslation();
  return isChatAvailable ? tMessenger('conversation.chat.navigation_title') : t('chat_screen.groups');
}
