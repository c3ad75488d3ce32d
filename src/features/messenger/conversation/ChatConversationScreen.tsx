/*
 * Shows the conversation with the profile from the route params, keyed by that profile so that
 * another one starts with fresh state.
 */
import {ErrorBoundary} from '@/shared/errors';
import {useParams} from '@/shared/navigation';

import {ChatConversationMobile} from './ChatConversationMobile';

export function ChatConversationScreen() {
  const {profileId, tappedAt} = useParams('ChatConversationScreen');
  return (
    <ErrorBoundary tags={{module: 'ChatConversationScreen'}}>
      <ChatConversationMobile key={profileId} profileId={profileId} tappedAt={tappedAt} />
    </ErrorBoundary>
  );
}
