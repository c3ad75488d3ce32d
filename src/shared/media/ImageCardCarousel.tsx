import {Children, type ReactNode, useMemo, useState} from 'react';

import {useMobileTranslation} from '@/i18n';
import {WINDOW_WIDTH} from '@/platform/windowSize';
import {WidgetHeader} from '@/shared/screen';
import {Button, ScrollView, Skeleton} from '@/ui';
import {imageCardSizeMap} from '@/ui/rows/imageCardSizes';

const SHADOW = 12;
/**
 * Cards rendered beyond the screen's edge, enough for one swipe. Each card loads an image, and there can be hundreds.
 */
const CARDS_AHEAD = 5;

interface ImageCardCarouselProps {
  title: string;
  loading?: boolean;
  /** Also sets the snap interval. */
  cardSize?: 'sm' | 'md' | 'lg';
  cardGap?: number;
  /** Horizontal margin of the title and the first card. */
  mx?: number;
  /** Hides "View all" if omitted. */
  onViewAll?: () => void;
  children?: ReactNode;
}

export function ImageCardCarousel({
  title,
  loading = false,
  cardSize = 'md',
  cardGap = 12,
  mx,
  onViewAll,
  children,
}: ImageCardCarouselProps) {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const {width, height} = imageCardSizeMap[cardSize];
  const cards = useMemo(() => Children.toArray(children), [children]);
  const interval = width + cardGap;
  const getCardCount = (offset: number) => Math.ceil((offset + WINDOW_WIDTH) / interval) + CARDS_AHEAD;
  const [cardCount, setCardCount] = useState(() => getCardCount(0));
  return (
    <WidgetHeader
      header={title}
      gap={0}
      headerContainerProps={{mx, py: '$4'}}
      rightElement={
        onViewAll && (
          <Button
            size="sm"
            colorVariant="ghost"
            py={0}
            mr={-12}
            hitSlop={12}
            text={t('view_all')}
            onPress={onViewAll}
          />
        )
      }
    >
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        overflow="visible"
        // Leave space for the shadows without moving the content below.
        mb={-SHADOW}
        snapToInterval={interval}
        onScroll={({nativeEvent}) => setCardCount(Math.max(cardCount, getCardCount(nativeEvent.contentOffset.x)))}
        snapToAlignment="start"
        decelerationRate="fast"
        contentContainerStyle={{pt: '$8', pb: 4 + SHADOW, px: mx ?? 2, gap: cardGap}}
      >
        {loading
          ? [0, 1, 2].map(place => <Skeleton key={place} width={width} height={height} borderRadius="$8" />)
          : cards.slice(0, cardCount)}
      </ScrollView>
    </WidgetHeader>
  );
}
