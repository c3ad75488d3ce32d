import type {FlashListRef, ListRenderItemInfo} from '@shopify/flash-list';
import {useCallback, useEffect, useRef, useState} from 'react';
import type {NativeScrollEvent, NativeSyntheticEvent} from 'react-native';

import {useTimeout} from '@/core/react/useTimeout';
import {WINDOW_HEIGHT} from '@/platform/windowSize';
import {Stack} from '@/ui';
import {List} from '@/ui/layout/List';

import type {LiveSessionChatMessage} from './chatMessages';
import {LiveSessionScreenLiveChatMessage} from './LiveSessionScreenLiveChatMessage';
import {isCloseToBottom, isScrolledUp, type ScrollMetrics} from './scrollMetrics';

/** No scroll event for this long means that scrolling has stopped. */
const SCROLL_END_MS = 150;
/** Wait until new rows are measured. */
const MEASURE_MS = 100;

const getId = ({id}: LiveSessionChatMessage) => id;
/** `scrollToLatest` scrolls to the end itself. The list's own anchoring would work against it. */
const noAnchoring = {disabled: true};

interface MessageListProps {
  messages: readonly LiveSessionChatMessage[];
  /** The user has scrolled up. */
  hasScrolledUp: boolean;
  onScrolledUpChange: (hasScrolledUp: boolean) => void;
}

/** Follows the latest message unless the user has scrolled up. */
export function MessageList({messages, hasScrolledUp, onScrolledUpChange}: MessageListProps) {
  const [height, setHeight] = useState(1);
  const list = useRef<FlashListRef<LiveSessionChatMessage>>(null);
  const lastMetrics = useRef<ScrollMetrics>(undefined);
  const scrollEndTimeout = useTimeout();

  const onScroll = ({nativeEvent}: NativeSyntheticEvent<NativeScrollEvent>) => {
    const now = {
      offset: nativeEvent.contentOffset.y,
      visibleHeight: nativeEvent.layoutMeasurement.height,
      contentHeight: nativeEvent.contentSize.height,
    };
    if (lastMetrics.current && isScrolledUp(lastMetrics.current, now)) onScrolledUpChange(true);
    lastMetrics.current = now;
    scrollEndTimeout.run(() => isCloseToBottom(now) && onScrolledUpChange(false), SCROLL_END_MS);
  };

  const scrollToLatest = useCallback(() => {
    if (hasScrolledUp || messages.length === 0) return;
    // Jump to the end on the first render, then animate.
    const timer = setTimeout(
      () => list.current?.scrollToEnd({animated: lastMetrics.current !== undefined}),
      MEASURE_MS,
    );
    return () => clearTimeout(timer);
  }, [hasScrolledUp, messages]);
  useEffect(scrollToLatest, [scrollToLatest]);

  const last = messages.at(-1)?.id;
  const renderItem = ({item}: ListRenderItemInfo<LiveSessionChatMessage>) => (
    <LiveSessionScreenLiveChatMessage key={item.id} message={item} isLast={item.id === last} />
  );
  return (
    <Stack f={1} jc="flex-end">
      {/* Aligns the first messages with the bottom. */}
      <Stack height={height} maxHeight="100%">
        <List
          ref={list}
          data={messages}
          keyExtractor={getId}
          renderItem={renderItem}
          maintainVisibleContentPosition={noAnchoring}
          showsVerticalScrollIndicator={false}
          keyboardShouldPersistTaps="handled"
          scrollEventThrottle={16}
          onScroll={onScroll}
          onLayout={() => void scrollToLatest()}
          // Taller content doesn't change the layout, so avoid a re-render.
          onContentSizeChange={(_width, content) => setHeight(Math.min(content, WINDOW_HEIGHT))}
        />
      </Stack>
    </Stack>
  );
}
