import {useApolloClient} from '@apollo/client/react';
import {useEffect} from 'react';

import {fetchMessage} from '../model/chatEvents';
import type {ChatMessage} from '../model/chatItem.types';
import {useConversation} from '../model/ConversationContext';
import {getPdfs} from './attachments';

/** The URL is only signed for GET, so a HEAD request would always fail. */
async function isBlocked(url: string) {
  const {status} = await fetch(url, {cache: 'no-store'});
  return status === 403 || status === 404;
}

/** Checked since the app started. List items remount often. */
const checked = new Set<string>();

/**
 * The server blocks a PDF if its virus scan finds something, and the coach's app then deletes the message. An expired
 * URL fails in the same way, so check again with a new URL.
 */
export function useRemoveHarmfulFile(message: ChatMessage, isLatestMessage: boolean) {
  const client = useApolloClient();
  const {isCoach, profileId, archiveMessage} = useConversation();
  useEffect(() => {
    const [pdf] = getPdfs(message);
    if (!isCoach || !isLatestMessage || !pdf?.publicPath || checked.has(pdf.id)) return;
    checked.add(pdf.id);
    const check = async (url: string) => {
      if (!(await isBlocked(url))) return;
      const current = await fetchMessage(client, profileId, message.id);
      const freshUrl = current && getPdfs(current).find(({id}) => id === pdf.id)?.publicPath;
      if (freshUrl && (await isBlocked(freshUrl))) archiveMessage(message.id);
    };
    check(pdf.publicPath).catch((error: unknown) => {
      console.warn(error);
      checked.delete(pdf.id); // network error, check again next time
    });
    // oxlint-disable-next-line react/exhaustive-deps -- only when the latest message first appears
  }, []);
}
