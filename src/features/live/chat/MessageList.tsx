import type {FlashListRef, ListRenderItemInfo} from '@shopify/flash-list';
import {useCallback, useEffect, useRef, useState} from 'react';
import type {NativeScrollEvent, NativeSyntheticEvent} from 'react-native';

import {useTimeout} from '@/core/react/useTimeout';
import {WINDOW_HEIGHT} from '@/platform/windowSize';
import {Stack} from '@/ui';
import {List} from '@/ui/layout/List';

import type {LiveSessionChatMessage} from './chatMessages';
import {LiveSessionScreenLiveChatMessage} from './LiveSessionScreenLiveChatMessage';
import {isCloseToBottom, isScrolledUp, type ScrollMetrics} from './scrollPlace';

/** No event for so long: the list rests. */
const REST_MS = 150;
/** New rows are measured first. */
const MEASURE_MS = 100;

const getId = ({id}: LiveSessionChatMessage) => id;
/** The end is followed by our own rule, and the list would move against it. */
const noAnchor = {disabled: true};

interface MessageListProps {
  messages: readonly LiveSessionChatMessage[];
  /** Somebody reads further up. */
  isHeld: boolean;
  onHold: (isHeld: boolean) => void;
}

/** Follows the latest message, unless somebody has scrolled up. */
export function MessageList({messages, isHeld, onHold}: MessageListProps) {
  const [height, setHeight] = useState(1);
  const list = useRef<FlashListRef<LiveSessionChatMessage>>(null);
  const place = useRef<ScrollMetrics>(undefined);
  const later = useTimeout();

  const onScroll = ({nativeEvent}: NativeSyntheticEvent<NativeScrollEvent>) => {
    const now = {
      offset: nativeEvent.contentOffset.y,
      visibleHeight: nativeEvent.layoutMeasurement.height,
      contentHeight: nativeEvent.contentSize.height,
    };
    if (place.current && isScrolledUp(place.current, now)) onHold(true);
    place.current = now;
    later.run(() => isCloseToBottom(now) && onHold(false), REST_MS);
  };

  const follow = useCallback(() => {
    if (isHeld || messages.length === 0) return;
    // What was there before stands at its end at once; what comes moves in.
    const timer = setTimeout(() => list.current?.scrollToEnd({animated: place.current !== undefined}), MEASURE_MS);
    return () => clearTimeout(timer);
  }, [isHeld, messages]);
  useEffect(follow, [follow]);

  const last = messages.at(-1)?.id;
  const renderItem = ({item}: ListRenderItemInfo<LiveSessionChatMessage>) => (
    <LiveSessionScreenLiveChatMessage key={item.id} message={item} isLast={item.id === last} />
  );
  return (
    <Stack f={1} jc="flex-end">
      {/* The first messages stand at the bottom. */}
      <Stack height={height} maxHeight="100%">
        <List
          ref={list}
          data={messages}
          keyExtractor={getId}
          renderItem={renderItem}
          maintainVisibleContentPosition={noAnchor}
          showsVerticalScrollIndicator={false}
          keyboardShouldPersistTaps="handled"
          scrollEventThrottle={16}
          onScroll={onScroll}
          onLayout={() => void follow()}
          // More than fits changes nothing.
          onContentSizeChange={(_width, content) => setHeight(Math.min(content, WINDOW_HEIGHT))}
        />
      </Stack>
    </Stack>
  );
}
