import {useApolloClient} from '@apollo/client/react';
import {useState} from 'react';

import {
  ChatListMessageArchiveDocument,
  ChatListMessagesUnreadDocument,
} from '@/api/operations/messenger/ChatList.generated';
import {useLatestCallback} from '@/core/react/useLatestCallback';
import {clientListQueries} from '@/shared/conversation';
import {useDelete} from '@/shared/form';

import {fetchMessage} from '../model/chatEvents';
import {markUnread} from './markUnread';

export function useMessageActions(profileId: string) {
  const client = useApolloClient();
  const [isMarkedUnread, setIsMarkedUnread] = useState(false);
  // The server keeps archived messages in the list, and the app hides them.
  const {remove} = useDelete<{id: string}>({
    module: 'ChatList.archive',
    send: ({id}) =>
      client.mutate({
        mutation: ChatListMessageArchiveDocument,
        variables: {messageId: id},
        context: {canRetry: true},
      }),
    isDeleted: async ({id}) => Boolean((await fetchMessage(client, profileId, id))?.archivedAt),
    // Set `archivedAt` in case the response was lost.
    onDeleted: ({id}) =>
      client.cache.modify({
        id: client.cache.identify({__typename: 'Message', id}),
        fields: {archivedAt: (known: string | null) => known ?? new Date().toISOString()},
      }),
    changes: clientListQueries,
  });
  return {
    archiveMessage: useLatestCallback((id: string) => remove({id})),
    markMessageUnread: useLatestCallback((messageId: string) => {
      setIsMarkedUnread(true);
      void markUnread(client, ChatListMessagesUnreadDocument, {messageId});
    }),
    /** The coach has marked a message as unread, so don't mark it as read while the chat is open. */
    isMarkedUnread,
  };
}
