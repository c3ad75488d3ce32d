/*
 * Connects the chat input to `sendMessage` and keeps the stored draft in step with what the server
 * has. A send moves the message into `sending`, runs under the lock of that draft, and ends in
 * tracking on success or a failure title on error. Whether the screen is still focused at that
 * point decides if the overview is refetched or a lasting toast is shown. Apart from sending, the
 * draft is checked for delivered messages and deleted files on mount and on each retry trigger.
 */
import {useApolloClient} from '@apollo/client/react';
import {useFocusEffect, useNavigation} from '@react-navigation/native';
import {useCallback, useEffect, useRef} from 'react';

import {ChatWithCoach_CoachChatDocument} from '@/api/operations/messenger/CommunicationHub.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {refetchActive} from '@/core/graphql/refetchActive';
import {useLatestCallback} from '@/core/react/useLatestCallback';
import {onRetryTriggered} from '@/core/retryTrigger';
import {useMessengerTranslation} from '@/i18n';
import {clientListQueries} from '@/shared/conversation';
import {useSave} from '@/shared/form';
import {UploadError} from '@/shared/media';

import {clearChatAISuggestionsCache} from '../coach/clearChatAISuggestionsCache';
import {useConversation} from '../model/ConversationContext';
import {type ChatDraft, joinTexts, openDraft, type OutgoingMessage} from '../model/draft';
import {hideFailure, showFailureUntilDismissed} from './failureToasts';
import {clearDelivered, removeMissingFiles, sendMessage} from './sendMessage';

/** Queries that contain the latest message of a conversation. */
const overviewQueries = [...clientListQueries, ChatWithCoach_CoachChatDocument];

/**
 * `send(outgoing, draftChanges)` sends a message and applies `draftChanges`. Ignored while another message is being
 * sent.
 */
export function useSendMessage(profileId: string) {
  const client = useApolloClient();
  const navigation = useNavigation();
  const {isCoach, otherPerson} = useConversation();
  const {t} = useMessengerTranslation({keyPrefix: 'conversation'});
  const {trackEvent} = useAnalyticsTracker();
  const lastTypedAt = useRef<number>(undefined);
  // Carries the title from `failureTitle`, which runs inside `save`, to the end of `send`. It is
  // reset before each attempt, so an earlier failure can't raise a toast after a successful send.
  const failure = useRef<string>(undefined);
  const {save} = useSave({
    module: 'ChatInputMobile.sendMessage',
    failureTitle: error => {
      const title = error instanceof UploadError ? `${t('upload_error')}\n${error.eventId}` : t('send_error');
      // Include the name: the coach may have opened another conversation by then.
      return (failure.current = joinTexts(isCoach ? otherPerson.name : null, title));
    },
    lockKey: openDraft(profileId).key,
  });
  // The unsent message is visible in the input again.
  useFocusEffect(useCallback(() => hideFailure(openDraft(profileId).key), [profileId]));

  // Delivered parts go first, so a recording that has already arrived is not reported as a missing
  // file. If the delivery check throws, the files are not checked either.
  const syncDraft = useLatestCallback(async () => {
    const draft = openDraft(profileId);
    try {
      await clearDelivered({client, profileId, isCoach, draft});
      await removeMissingFiles(draft);
    } catch {
      // Delivery status unknown: keep the draft.
    }
  });
  useEffect(() => {
    syncDraft();
    return onRetryTriggered(syncDraft);
  }, [syncDraft]);

  // Takes the outgoing message because the draft no longer holds it by now. Recordings have null
  // text and count as length 0.
  const trackSent = ({text, suggestion}: OutgoingMessage) => {
    trackEvent({
      feature: 'Chat',
      action: 'MessageSent',
      pageOrScreen: 'Chat',
      timeToType: lastTypedAt.current && Date.now() - lastTypedAt.current,
      messageLength: text?.length ?? 0,
    });
    if (!suggestion) return;
    clearChatAISuggestionsCache(client.cache, profileId);
    trackEvent({feature: 'ChatAIAssistant', action: 'SuggestedMessageSent', category: suggestion.category});
  };

  const send = async (outgoing: OutgoingMessage, draftChanges: Partial<ChatDraft>) => {
    const draft = openDraft(profileId);
    // There is no `await` between this check and setting `sending`, so a quick second tap is
    // ignored. Setting `sending` together with `draftChanges` means the draft is never stored with
    // the message in neither place.
    if (draft.read().sending) return;
    draft.change({...draftChanges, sending: outgoing});
    failure.current = undefined;
    hideFailure(draft.key);
    await save(() => sendMessage({client, profileId, isCoach, draft}, outgoing), {
      retryAfterLeave: false,
      onSaved: () => {
        trackSent(outgoing);
        // The overview was refetched before this message was saved.
        if (!navigation.isFocused()) void refetchActive(client, overviewQueries);
      },
    });
    // Replaces the short toast from `save`, as both have the same title.
    if (failure.current && !navigation.isFocused()) showFailureUntilDismissed(draft.key, failure.current);
  };

  return {
    send,
    trackTyping: (key: string) => {
      // Typing "ok" and then Enter keeps the time of the "k", as these three keys don't count.
      if (!['Enter', 'Backspace', ' '].includes(key)) lastTypedAt.current = Date.now();
    },
  };
}
