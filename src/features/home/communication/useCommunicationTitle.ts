import {useIsChatAvailable} from '@/features/messenger';
import {useMessengerTranslation, useMobileTranslation} from '@/i18n';

/** What the tab is called: "Chat", or "Groups" for a client who has nothing else there. */
export function useCommunicationTitle() {
  const isChatAvailable = useIsChatAvailable();
  const {t: tMessenger} = useMessengerTranslation();
  const {t} = useMobileTranslation();
  return isChatAvailable ? tMessenger('conversation.chat.navigation_title') : t('chat_screen.groups');
}
