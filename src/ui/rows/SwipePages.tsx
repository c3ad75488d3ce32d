import {type ReactNode, useEffect, useRef, useState} from 'react';
import {type ScrollViewProps, useWindowDimensions, View, type ViewStyle, VirtualizedList} from 'react-native';

import {IS_WEB} from '@/platform/target';

import {useScrollEnd} from '../layout/useScrollEnd';

export interface SwipePagesProps {
  count: number;
  /** The page that is shown. The one beside it slides in; one further off is there at once, without those between. */
  page: number;
  /** Called when a swipe has ended on another page. */
  onPageChange: (page: number) => void;
  /** Draws a page. Only those near the shown one are asked for. */
  renderPage: (page: number) => ReactNode;
}

/** Any number of pages side by side, each as wide as the window, through which a swipe leads one by one. */
export function SwipePages({page, onPageChange, ...props}: SwipePagesProps) {
  const {width} = useWindowDimensions();
  const [{shown, lists}, setShown] = useState({shown: page, lists: 0});
  // For a page far off a new list begins there: the present one would show empty space until it has drawn it.
  if (page !== shown) setShown({shown: page, lists: Math.abs(page - shown) > 1 ? lists + 1 : lists});
  const swipeTo = (reached: number) => {
    setShown({shown: reached, lists});
    onPageChange(reached);
  };
  return <PageList key={`${lists} ${width}`} width={width} page={page} onPageChange={swipeTo} {...props} />;
}

function PageList({count, page, onPageChange, renderPage, width}: SwipePagesProps & {width: number}) {
  const list = useRef<VirtualizedList<number>>(null);
  const [start] = useState({page, offset: {x: page * width, y: 0}});
  const standsAt = useRef(page);
  useEffect(() => {
    if (page === standsAt.current) return;
    standsAt.current = page;
    list.current?.scrollToOffset({offset: page * width, animated: true});
  }, [page, width]);

  const settle = (offset: number) => {
    const reached = Math.round(offset / width);
    if (reached === standsAt.current) return;
    standsAt.current = reached;
    onPageChange(reached);
  };
  const settleLater = useScrollEnd(settle);
  const followBrowser: ScrollViewProps['onScroll'] = ({nativeEvent: {contentOffset, layoutMeasurement}}) => {
    // Out of sight, or replaced by another list, it has no width and stands at the first page.
    if (layoutMeasurement.width > 0) settleLater(contentOffset.x);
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
      // The shown page and the ones beside it
      windowSize={3}
      onMomentumScrollEnd={({nativeEvent}) => settle(nativeEvent.contentOffset.x)}
      onScroll={IS_WEB ? followBrowser : undefined}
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

// A browser would come to rest in the empty space before and behind the drawn pages too, and pass several in one swipe.
const snapping = {list: {scrollSnapType: 'x mandatory'}, page: {scrollSnapAlign: 'start', scrollSnapStop: 'always'}};
