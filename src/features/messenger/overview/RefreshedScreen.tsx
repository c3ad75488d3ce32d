/*
 * Page frame with pull-to-refresh, whose refresh function is supplied by the parent. The spinner
 * turns until that promise settles.
 */
import {type ReactNode, useState} from 'react';
import {RefreshControl} from 'react-native';

import {ErrorBoundary} from '@/shared/errors';
import {TabPage} from '@/shared/screen';
import {YStack} from '@/ui';

interface RefreshedScreenProps {
  /** Never fails. */
  refresh: () => Promise<unknown>;
  children: ReactNode;
}

/** A page of conversations, which can be pulled down to ask for news. */
export function RefreshedScreen({refresh, children}: RefreshedScreenProps) {
  const [isRefreshing, setIsRefreshing] = useState(false);
  const pull = async () => {
    setIsRefreshing(true);
    // There is no try/finally because refresh must not reject; a rejection would leave the spinner
    // on.
    await refresh();
    setIsRefreshing(false);
  };
  // The boundary is inside the page, so if a child fails to render, the page and its pull gesture
  // remain.
  return (
    <TabPage
      bg="$surfaceSecondary"
      contentContainerStyle={{pb: '$16'}}
      refreshControl={<RefreshControl refreshing={isRefreshing} onRefresh={() => void pull()} />}
    >
      <ErrorBoundary>
        <YStack gap="$16" mb="$24">
          {children}
        </YStack>
      </ErrorBoundary>
    </TabPage>
  );
}
