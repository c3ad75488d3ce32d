import {useEffect} from 'react';

import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useProfile} from '@/core/profile/useProfile';
import {ErrorBoundary} from '@/shared/errors';
import type {AppRoutes} from '@/shared/navigation';

import {ChatConversationMobile} from './ChatConversationMobile';

interface ChatScreenProps {
  /** Without it, as in a tab, whatever lies below keeps clear of the phone's edge. */
  route?: {params?: AppRoutes['ChatScreen']};
}

/** The client's conversation with the coach. */
export function ChatScreen({route}: ChatScreenProps) {
  const {trackEvent} = useAnalyticsTracker();
  const {profileId} = useProfile();
  useEffect(() => {
    trackEvent({feature: 'Chat', action: 'ChatLoaded', pageOrScreen: 'Chat'});
    // oxlint-disable-next-line react/exhaustive-deps -- once for each visit
  }, []);
  return (
    <ErrorBoundary tags={{module: 'ChatScreen'}}>
      <ChatConversationMobile key={profileId} profileId={profileId} {...route?.params} />
    </ErrorBoundary>
  );
}
