/*
 * Shows the chat of a live session as a message list with an optional input below it. The scroll
 * state lives in the pane: the list reports it, the chat hook holds the visible messages still
 * while it is true, and sending a message resets it. A message typed in the field goes through the
 * send hook, and once it is saved, the stream is asked to reconnect if it is waiting to do so.
 */
import {transparentize} from 'color2k';
import {LinearGradient} from 'expo-linear-gradient';
import {useState} from 'react';
import {StyleSheet} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useMessengerTranslation, useMobileTranslation} from '@/i18n';
import {insets} from '@/shared/media';
import {ChatInput, Icon, Stack, XStack} from '@/ui';
import {getAccessibilityProps} from '@/ui/getAccessibilityProps';

import {MessageList} from './MessageList';
import {useLiveSessionChat} from './useLiveSessionChat';
import {type SendOptions, useSendMessage} from './useSendMessage';

const MAX_MESSAGE_LENGTH = 255;

/** Keeps text readable over any video. */
const gradientColors = [1, 0.5, 0.2, 0.1].map(share => transparentize('black', share)) as [string, string, ...string[]];

interface LiveChatProps {
  liveSessionId: string;
  /** For the coach, who can only read. */
  hideInput?: boolean;
}

export function LiveSessionScreenLiveChat({liveSessionId, hideInput = false}: LiveChatProps) {
  const [hasScrolledUp, setHasScrolledUp] = useState(false);
  // `messages` stands still while the user has scrolled up, but `latest` keeps growing. The field
  // needs `latest`, because sending compares against everything received so far.
  const {messages, latest, reconnectNow} = useLiveSessionChat({liveSessionId, viewPaused: hasScrolledUp});
  const {bottom} = useSafeAreaInsets();
  return (
    <LinearGradient colors={gradientColors} style={[styles.pane, {paddingBottom: bottom + 12}]}>
      <MessageList messages={messages} hasScrolledUp={hasScrolledUp} onScrolledUpChange={setHasScrolledUp} />
      {!hideInput && (
        <MessageField
          liveSessionId={liveSessionId}
          receivedMessages={latest}
          // Scroll to the new message.
          onSend={() => setHasScrolledUp(false)}
          onSent={reconnectNow}
        />
      )}
    </LinearGradient>
  );
}

/** A separate component, so that typing doesn't re-render the message list. */
function MessageField({onSend, ...options}: SendOptions & {onSend: () => void}) {
  const {t} = useMobileTranslation();
  const {t: tMessenger} = useMessengerTranslation();
  const {trackEvent} = useAnalyticsTracker();
  // The text lives in a stored record, so it survives an unmount, and a message that failed to
  // send can reappear here once the input is empty.
  const {text, setText, send} = useSendMessage(options);

  const submit = () => {
    // Input of only spaces is stored as an empty string, so this check stops it too: typing three
    // spaces and pressing send does nothing.
    if (!text) return;
    trackEvent({feature: 'LiveSession', action: 'MessageSent', pageOrScreen: 'LiveSessionScreen'});
    // Ends the pause first, so the list follows the end again by the time the new message arrives
    // through the stream or the history.
    onSend();
    send();
  };
  return (
    <XStack ai="flex-end" gap="$12" px="$16" pt="$8">
      <Stack f={1} jc="center" mih={40}>
        <ChatInput
          value={text}
          onChangeText={typed => setText(typed.trim() ? typed : '')}
          placeholder={t('live_session.chat_input_placeholder')}
          maxInputLength={MAX_MESSAGE_LENGTH}
          autoComplete="off"
        />
      </Stack>
      <Stack {...getAccessibilityProps('button', tMessenger('send'))} hitSlop={insets(20, {left: 8})} onPress={submit}>
        <Icon name="SendMessageIcon" size={40} color="$buttonPositive" />
      </Stack>
    </XStack>
  );
}

const styles = StyleSheet.create({pane: {flex: 1}});
