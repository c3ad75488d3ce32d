import {useState} from 'react';
import {LayoutAnimation} from 'react-native';

import {useMobileTranslation} from '@/i18n';
import {Text, YStack} from '@/ui';

/** The coach's note on a set, folded to two lines. */
export function TrainingSessionHistoryScreenSetNote({text}: {text: string}) {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const [isExpanded, setIsExpanded] = useState(false);
  const [foldedHeight, setFoldedHeight] = useState(0);
  const [wholeHeight, setWholeHeight] = useState(0);
  const isExpandable = foldedHeight > 0 && wholeHeight > foldedHeight + 1;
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
      <Text
        numberOfLines={isExpanded ? undefined : 2}
        onLayout={({nativeEvent}) => !isExpanded && setFoldedHeight(nativeEvent.layout.height)}
      >
        {text}
      </Text>
      {/* Not every platform tells how many lines a text has. */}
      <Text
        aria-hidden
        pos="absolute"
        l={0}
        right={0}
        opacity={0}
        onLayout={({nativeEvent}) => setWholeHeight(nativeEvent.layout.height)}
      >
        {text}
      </Text>
      {isExpandable && <Text variant="subtitle2Bold">{t(isExpanded ? 'see_less' : 'see_more')}</Text>}
    </YStack>
  );
}
