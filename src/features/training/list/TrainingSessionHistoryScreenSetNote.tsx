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
  const [heightOfTwoLines, setHeightOfTwoLines] = useState(Infinity);
  const [heightOfThreeLines, setHeightOfThreeLines] = useState(0);
  // With a third line, the text is 1.5 times as high. Smaller differences come from rounding.
  const isExpandable = heightOfThreeLines > 1.25 * heightOfTwoLines;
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
      <Text numberOfLines={isExpanded ? undefined : 2} onLayout={isExpanded ? undefined : measure(setHeightOfTwoLines)}>
        {text}
      </Text>
      {/* Shows whether there is a third line, because not every platform reports the number of lines. */}
      <Text
        aria-hidden
        pos="absolute"
        l={0}
        right={0}
        opacity={0}
        numberOfLines={3}
        onLayout={measure(setHeightOfThreeLines)}
      >
        {text}
      </Text>
      {isExpandable && <Text variant="subtitle2Bold">{t(isExpanded ? 'see_less' : 'see_more')}</Text>}
    </YStack>
  );
}
