import {useApolloClient} from '@apollo/client/react';

import {
  ChatList_EventsDocument,
  ChatListMessageArchiveDocument,
  ChatListMessagesUnreadDocument,
} from '@/api/operations/messenger/ChatList.generated';
import {askServer} from '@/core/graphql/askServer';
import {useLatestCallback} from '@/core/react/useLatestCallback';
import {useDelete, useSave} from '@/shared/form';

import {getChatMessages, getDefaultChatListQueryVariables} from '../model/chatEvents';
import {clientListQueries} from './clientListQueries';

/** What the menu of a held message does on the server. Both tell when they have failed. */
export function useMessageActions(profileId: string) {
  const client = useApolloClient();
  // Deleted, as the server calls it: it stays in the list, and nothing of it is shown.
  const {remove} = useDelete<{id: string}>({
    module: 'ChatList.archive',
    send: ({id}) =>
      client.mutate({
        mutation: ChatListMessageArchiveDocument,
        variables: {messageId: id},
        context: {isRepeatable: true},
      }),
    isGone: async ({id}) => {
      const data = await askServer(client, ChatList_EventsDocument, getDefaultChatListQueryVariables(profileId));
      return Boolean(data && getChatMessages(data).some(message => message.id === id && message.archivedAt));
    },
    changes: clientListQueries,
  });
  const {save} = useSave({module: 'ChatList.unread', changes: clientListQueries});
  return {
    archiveMessage: useLatestCallback((id: string) => remove({id})),
    markMessageUnread: useLatestCallback((messageId: string) => {
      const mutation = ChatListMessagesUnreadDocument;
      void save(() => client.mutate({mutation, variables: {messageId}, context: {isRepeatable: true}}));
    }),
  };
}
