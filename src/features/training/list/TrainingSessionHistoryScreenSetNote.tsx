import {useState} from 'react';
import {LayoutAnimation, type LayoutChangeEvent} from 'react-native';

import {useMobileTranslation} from '@/i18n';
import {Text, YStack} from '@/ui';

const measure =
  (setHeight: (height: number) => void) =>
  ({nativeEvent}: LayoutChangeEvent) =>
    setHeight(nativeEvent.layout.height);

/** The coach's note on a set, collapsed to two lines. */
export function TrainingSessionHistoryScreenSetNote({text}: {text: string}) {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const [isExpanded, setIsExpanded] = useState(false);
  const [height, setHeight] = useState(0);
  const [lineHeight, setLineHeight] = useState(Infinity);
  const isExpandable = height > 1.5 * lineHeight;
  const toggle = () => {
    LayoutAnimation.configureNext(LayoutAnimation.Presets.easeInEaseOut);
    setIsExpanded(!isExpanded);
  };
  return (
    <YStack
      gap="$4"
      accessibilityRole={isExpandable ? 'button' : undefined}
      aria-expanded={isExpandable ? isExpanded : undefined}
      onPress={isExpandable ? toggle : undefined}
    >
      <Text numberOfLines={isExpanded ? undefined : 2} onLayout={measure(setHeight)}>
        {text}
      </Text>
      {/* Measures the height of a line, because not every platform reports the number of lines. */}
      <Text aria-hidden pos="absolute" opacity={0} numberOfLines={1} onLayout={measure(setLineHeight)}>
        {text}
      </Text>
      {isExpandable && <Text variant="subtitle2Bold">{t(isExpanded ? 'see_less' : 'see_more')}</Text>}
    </YStack>
  );
}
