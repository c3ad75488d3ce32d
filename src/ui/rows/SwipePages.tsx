import {useEffect, useRef, useState} from 'react';
import {useWindowDimensions, View, VirtualizedList} from 'react-native';

import type {SwipePagesProps} from './SwipePages.types';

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

  return (
    <VirtualizedList<number>
      ref={list}
      horizontal
      pagingEnabled
      showsHorizontalScrollIndicator={false}
      getItemCount={() => count}
      getItem={(_, index) => index}
      getItemLayout={(_, index) => ({length: width, offset: width * index, index})}
      keyExtractor={String}
      initialScrollIndex={start.page}
      contentOffset={start.offset}
      initialNumToRender={1}
      // The shown page and the ones beside it
      windowSize={3}
      onMomentumScrollEnd={({nativeEvent}) => {
        const reached = Math.round(nativeEvent.contentOffset.x / width);
        if (reached === standsAt.current) return;
        standsAt.current = reached;
        onPageChange(reached);
      }}
      renderItem={({item}) => (
        <View style={{width}} aria-hidden={item !== page}>
          {renderPage(item)}
        </View>
      )}
    />
  );
}
