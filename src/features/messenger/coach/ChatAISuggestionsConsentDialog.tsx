/*
 * Shows the consent dialog while the profile's setting is pending and saves the acceptance when
 * either button is pressed. Success is not stored here: the dialog closes once the profile
 * delivers another status. Only a failure is kept in local state, to close the dialog although the
 * status is still pending.
 */
import {useApolloClient} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';
import {useState} from 'react';
import {StyleSheet} from 'react-native';
import Animated from 'react-native-reanimated';

import {ChatAiSuggestionsConsentDialog_Update_Profile_SettingsDocument} from '@/api/operations/messenger/ChatAiAssistant.generated';
import {ChatAiSuggestionsStatus} from '@/api/schemaTypes.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useProfile} from '@/core/profile/useProfile';
import {useIsMounted} from '@/core/react/useIsMounted';
import {useMessengerTranslation} from '@/i18n';
import {useSave} from '@/shared/form';
import {DialogContent} from '@/ui';
import {OverlayLayer} from '@/ui/overlays/OverlayLayer';
import {useFade} from '@/ui/overlays/useFade';

/**
 * Informs a client once that the coach uses AI. Both buttons accept, so the back button does nothing. If saving fails,
 * the dialog closes and reappears on the next visit.
 */
export function ChatAISuggestionsConsentDialog() {
  const {t} = useMessengerTranslation();
  const {trackEvent} = useAnalyticsTracker();
  const navigation = useNavigation();
  const client = useApolloClient();
  const isMounted = useIsMounted();
  const {chatAISuggestionsStatus} = useProfile().settings;
  // Lives only as long as this component, which is why the dialog returns on the next visit.
  const [hasFailed, setHasFailed] = useState(false);
  const {save, isSaving} = useSave({module: 'ChatAISuggestionsConsentDialog', failureTitle: t('generic_error')});
  const isOpen = chatAISuggestionsStatus === ChatAiSuggestionsStatus.Pending && !hasFailed;
  // `isRendered` is separate from `isOpen` so that the dialog can stay mounted while it fades out.
  // During that time it ignores touches, so a late press cannot accept again.
  const {isRendered, fadeStyle} = useFade(isOpen);

  // The action is tracked before saving, so it is counted even if the save fails.
  const accept = async (action: 'ConsentedToChatAI' | 'AISettingsOpened') => {
    trackEvent({feature: 'ChatAIAssistant', action, pageOrScreen: 'Chat'});
    const isAccepted = await save(
      () =>
        client.mutate({
          mutation: ChatAiSuggestionsConsentDialog_Update_Profile_SettingsDocument,
          variables: {settings: {chatAISuggestionsStatus: ChatAiSuggestionsStatus.Accepted}},
        }),
      {retryAfterLeave: false},
    );
    // The client may leave the chat while the save is running. Without this check, a late response
    // would pull them from another screen to the settings.
    if (!isMounted()) return;
    // After a failure the settings don't open either, even if that button was pressed.
    if (!isAccepted) setHasFailed(true);
    else if (action === 'AISettingsOpened') navigation.navigate('SettingsScreen');
  };

  if (!isRendered) return null;
  return (
    <OverlayLayer isOpen={isOpen}>
      <Animated.View style={[StyleSheet.absoluteFill, fadeStyle]} pointerEvents={isOpen ? 'auto' : 'none'}>
        <DialogContent
          title={t('chat_ai_suggestions_consent.title')}
          description={t('chat_ai_suggestions_consent.text')}
          submitLabel={t('chat_ai_suggestions_consent.accept')}
          submitButtonLoading={isSaving}
          onSubmit={() => void accept('ConsentedToChatAI')}
          cancelLabel={t('chat_ai_suggestions_consent.settings')}
          cancelButtonVariant="ghost"
          onCancel={() => void accept('AISettingsOpened')}
        />
      </Animated.View>
    </OverlayLayer>
  );
}
