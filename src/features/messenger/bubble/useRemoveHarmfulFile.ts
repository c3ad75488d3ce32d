import {useApolloClient} from '@apollo/client/react';
import {useEffect} from 'react';

import {fetchMessage} from '../model/chatEvents';
import type {ChatMessage} from '../model/chatItem.types';
import {useConversation} from '../model/ConversationContext';
import {getPdfs} from './attachments';

/** The address is signed for this method: a HEAD would always be refused. */
async function isRefused(address: string) {
  const {status} = await fetch(address, {cache: 'no-store'});
  return status === 403 || status === 404;
}

/** Looked at since the app started: a list draws its rows again and again. */
const checked = new Set<string>();

/**
 * The server locks a document in which its scan has found something harmful: the coach's app then deletes the message. The
 * address of a good one is refused too once it has expired, so a fresh one decides.
 */
export function useRemoveHarmfulFile(message: ChatMessage, isLatestMessage: boolean) {
  const client = useApolloClient();
  const {isCoach, profileId, archiveMessage} = useConversation();
  useEffect(() => {
    const [pdf] = getPdfs(message);
    if (!isCoach || !isLatestMessage || !pdf?.publicPath || checked.has(pdf.id)) return;
    checked.add(pdf.id);
    const check = async (address: string) => {
      if (!(await isRefused(address))) return;
      const current = await fetchMessage(client, profileId, message.id);
      const fresh = current && getPdfs(current).find(({id}) => id === pdf.id)?.publicPath;
      if (fresh && (await isRefused(fresh))) archiveMessage(message.id);
    };
    check(pdf.publicPath).catch((error: unknown) => {
      console.warn(error);
      checked.delete(pdf.id); // no answer is no verdict
    });
    // oxlint-disable-next-line react/exhaustive-deps -- once, as the newest entry is first shown
  }, []);
}
