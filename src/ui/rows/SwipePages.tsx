import {type ReactNode, useEffect, useRef, useState} from 'react';
import {type ScrollViewProps, useWindowDimensions, View, type ViewStyle, VirtualizedList} from 'react-native';

import {IS_WEB} from '@/platform/target';

import {useScrollEnd} from '../layout/useScrollEnd';

export interface SwipePagesProps {
  count: number;
  /** The current page. Moving to an adjacent page is animated; others appear immediately. */
  page: number;
  /** Called when the user has swiped to another page. */
  onPageChange: (page: number) => void;
  /** Only called for the current page and its neighbours. */
  renderPage: (page: number) => ReactNode;
}

/** Full-width pages that the user can swipe through, rendered on demand. */
export function SwipePages({page, onPageChange, ...props}: SwipePagesProps) {
  const {width} = useWindowDimensions();
  const [{currentPage, listKey}, setState] = useState({currentPage: page, listKey: 0});
  // Remount the list for distant pages. Scrolling there would show blank space first.
  if (page !== currentPage)
    setState({currentPage: page, listKey: Math.abs(page - currentPage) > 1 ? listKey + 1 : listKey});
  const swipeTo = (newPage: number) => {
    setState({currentPage: newPage, listKey});
    onPageChange(newPage);
  };
  return <PageList key={`${listKey} ${width}`} width={width} page={page} onPageChange={swipeTo} {...props} />;
}

function PageList({count, page, onPageChange, renderPage, width}: SwipePagesProps & {width: number}) {
  const list = useRef<VirtualizedList<number>>(null);
  const [start] = useState({page, offset: {x: page * width, y: 0}});
  const settledPage = useRef(page);
  useEffect(() => {
    if (page === settledPage.current) return;
    settledPage.current = page;
    list.current?.scrollToOffset({offset: page * width, animated: true});
  }, [page, width]);

  const settle = (offset: number) => {
    const newPage = Math.round(offset / width);
    if (newPage === settledPage.current) return;
    settledPage.current = newPage;
    onPageChange(newPage);
  };
  const settleAfterScroll = useScrollEnd(settle);
  const handleWebScroll: ScrollViewProps['onScroll'] = ({nativeEvent: {contentOffset, layoutMeasurement}}) => {
    // A hidden or replaced list reports a width of 0 and the first page.
    if (layoutMeasurement.width > 0) settleAfterScroll(contentOffset.x);
  };

  return (
    <VirtualizedList<number>
      ref={list}
      horizontal
      pagingEnabled={!IS_WEB}
      style={IS_WEB && (snapping.list as ViewStyle)}
      showsHorizontalScrollIndicator={false}
      getItemCount={() => count}
      getItem={(_, index) => index}
      getItemLayout={(_, index) => ({length: width, offset: width * index, index})}
      keyExtractor={String}
      initialScrollIndex={start.page}
      contentOffset={IS_WEB ? undefined : start.offset}
      initialNumToRender={1}
      // The current page and its neighbours
      windowSize={3}
      onMomentumScrollEnd={({nativeEvent}) => settle(nativeEvent.contentOffset.x)}
      onScroll={IS_WEB ? handleWebScroll : undefined}
      renderItem={({item}) => (
        <View
          style={[{width}, IS_WEB && (snapping.page as ViewStyle)]}
          aria-hidden={item !== page}
          {...{inert: item !== page}}
        >
          {renderPage(item)}
        </View>
      )}
    />
  );
}

// Without this, browsers stop on pages that aren't rendered, or skip several in one swipe.
const snapping = {list: {scrollSnapType: 'x mandatory'}, page: {scrollSnapAlign: 'start', scrollSnapStop: 'always'}};
