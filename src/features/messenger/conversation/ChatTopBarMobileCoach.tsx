/*
 * Shows a coach the client's name, which opens the client's info screen, and a button that marks
 * the conversation as unread if the client has written. Marking also leaves the chat. The profile
 * and the person come from the conversation context.
 */
import {useApolloClient} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';

import {ChatTopBarMobileCoachConversationUnreadDocument} from '@/api/operations/messenger/Conversation.generated';
import {useMessengerTranslation} from '@/i18n';
import {insets} from '@/shared/media';
import {IconButton, XStack} from '@/ui';

import {useConversation} from '../model/ConversationContext';
import {ChatTopBar, Person} from './ChatTopBar';
import {markUnread} from './markUnread';

interface ChatTopBarMobileCoachProps {
  /** The client has written at least one message. */
  canMarkUnread: boolean;
}

export function ChatTopBarMobileCoach({canMarkUnread}: ChatTopBarMobileCoachProps) {
  const {t} = useMessengerTranslation({keyPrefix: 'conversation'});
  const {profileId, otherPerson} = useConversation();
  const navigation = useNavigation();
  const client = useApolloClient();

  const markUnreadAndClose = () => {
    // Not awaited, so the chat closes at once instead of staying open until the server answers.
    void markUnread(client, ChatTopBarMobileCoachConversationUnreadDocument, {profileId});
    navigation.goBack();
  };
  // Person gets no isTitle here, as it sits inside a pressable row with the button role.
  return (
    <ChatTopBar>
      <XStack
        f={1}
        ai="center"
        gap="$8"
        accessibilityRole="button"
        pressStyle={{opacity: 0.7}}
        onPress={() => navigation.navigate('ClientInfoScreen', {profileId, name: otherPerson.name})}
      >
        <Person {...otherPerson} />
      </XStack>
      {canMarkUnread && (
        <IconButton
          icon="UnreadIcon"
          aria-label={t('mark_as_unread')}
          hitSlop={insets(10)}
          onPress={markUnreadAndClose}
        />
      )}
    </ChatTopBar>
  );
}
