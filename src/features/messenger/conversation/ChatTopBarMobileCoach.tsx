import {useApolloClient} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';

import {ChatTopBarMobileCoachConversationUnreadDocument} from '@/api/operations/messenger/Conversation.generated';
import {useMessengerTranslation} from '@/i18n';
import {useSave} from '@/shared/form';
import {insets} from '@/shared/media';
import {IconButton, XStack} from '@/ui';

import {ChatTopBar, Person} from './ChatTopBar';
import {clientListQueries} from './clientListQueries';
import {useConversation} from './ConversationContext';

/** For a coach: the client, and a way to come back to the conversation later. */
export function ChatTopBarMobileCoach() {
  const {t} = useMessengerTranslation({keyPrefix: 'conversation'});
  const {profileId, otherPerson} = useConversation();
  const navigation = useNavigation();
  const client = useApolloClient();
  const {save} = useSave({module: 'ChatTopBarMobileCoach', changes: clientListQueries});

  const markUnread = () => {
    void save(() =>
      client.mutate({
        mutation: ChatTopBarMobileCoachConversationUnreadDocument,
        variables: {profileId},
        context: {isRepeatable: true},
      }),
    );
    navigation.goBack();
  };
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
      <IconButton icon="UnreadIcon" aria-label={t('mark_as_unread')} hitSlop={insets(10)} onPress={markUnread} />
    </ChatTopBar>
  );
}
