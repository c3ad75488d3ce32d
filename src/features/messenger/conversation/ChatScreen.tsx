import {useEffect} from 'react';

import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useProfile} from '@/core/profile/useProfile';
import {ErrorBoundary} from '@/shared/errors';
import type {AppRoutes} from '@/shared/navigation';

import {ChatConversationMobile} from './ChatConversationMobile';

interface ChatScreenProps {
  /** Undefined in a tab, where the tab bar already covers the safe area. */
  route?: {params?: AppRoutes['ChatScreen']};
}

export function ChatScreen({route}: ChatScreenProps) {
  const {trackEvent} = useAnalyticsTracker();
  const {profileId} = useProfile();
  useEffect(() => {
    trackEvent({feature: 'Chat', action: 'ChatLoaded', pageOrScreen: 'Chat'});
    // oxlint-disable-next-line react/exhaustive-deps -- once per visit
  }, []);
  return (
    <ErrorBoundary tags={{module: 'ChatScreen'}}>
      <ChatConversationMobile key={profileId} profileId={profileId} {...route?.params} />
    </ErrorBoundary>
  );
}
