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

/** What the menu of a held message does on the server. */
export function useMessageActions(profileId: string) {
  const client = useApolloClient();
  const [isLeftUnread, setIsLeftUnread] = useState(false);
  // Deleted, as the server calls it: it stays in the list, and nothing of it is shown.
  const {remove} = useDelete<{id: string}>({
    module: 'ChatList.archive',
    send: ({id}) =>
      client.mutate({
        mutation: ChatListMessageArchiveDocument,
        variables: {messageId: id},
        context: {canRetry: true},
      }),
    isGone: async ({id}) => Boolean((await fetchMessage(client, profileId, id))?.archivedAt),
    // The lost answer would have told.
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
      setIsLeftUnread(true);
      void markUnread(client, ChatListMessagesUnreadDocument, {messageId});
    }),
    /** The coach has marked a message as unread: nothing may undo that while the chat is open. */
    isLeftUnread,
  };
}
