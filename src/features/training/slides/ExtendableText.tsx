/*
 * Shows an exercise's header with a text area below it that a button switches between a short
 * preview and a tall, scrollable view. The expanded flag drives everything: the height, the
 * darkened backdrop, the number of lines, which sections are rendered, and whether the slide's
 * overlay is locked. Height and colour are computed in React and then animated by Reanimated. In
 * the other direction, a reaction on the UI thread watches the current slide and resets the flag
 * when the client leaves it.
 */
import {transparentize} from 'color2k';
import {type ReactNode, useEffect, useRef, useState} from 'react';
import {type ScrollView as ScrollViewHandle, useWindowDimensions} from 'react-native';
import Animated, {useAnimatedReaction, useAnimatedStyle, withTiming} from 'react-native-reanimated';
import {scheduleOnRN} from 'react-native-worklets';

import type {ExerciseEquipment} from '@/api/schemaTypes.generated';
import {useMobileTranslation} from '@/i18n';
import {Icon, IconButton, ScrollView, Text, XStack, YStack} from '@/ui';
import {getTextScale} from '@/ui/text/textScale';
import {useColors} from '@/ui/theme/VexiaThemeProvider';

import {useTrainingExerciseTimeText} from '../model/exerciseTexts';
import {useTrainingSetSlideContext} from '../model/TrainingSetSlideContext';
import {useTrack} from '../model/useTrack';
import {SCREEN_EXERCISE_CARD_PADDING} from '../set-card/cardWidth';
import {Equipment} from './Equipment';

/** Slightly more than two lines. */
const COLLAPSED_HEIGHT = 50;
const EXPANDED_HEIGHT_RATIO = 0.7;
/**
 * Space for the header above the text, and for the button and the set's card below it. 80 of it scales with the text
 * size.
 */
const getFreeSpaceAround = () => 190 + 80 * getTextScale();

interface ExtendableTextProps {
  header: ReactNode;
  noteText: string | null | undefined;
  instructionText: string | null | undefined;
  /**
   * Entries may be null; they are filtered out before the list reaches Equipment.
   */
  equipment: readonly (ExerciseEquipment | null)[] | null | undefined;
  /** Both in milliseconds. */
  restTimeBetweenSets: number | null | undefined;
  restTimeAfterExercise: number | null | undefined;
}

/** Notes, instructions, rest times and equipment of an exercise. Collapsed, it shows the first lines. */
export function ExtendableText({
  header,
  noteText,
  instructionText,
  equipment,
  restTimeBetweenSets,
  restTimeAfterExercise,
}: ExtendableTextProps) {
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  const {width, height} = useWindowDimensions();
  const track = useTrack();
  const {isExtended, setIsExtended} = useExtension();
  const betweenSets = useTrainingExerciseTimeText(restTimeBetweenSets, 'betweenSets');
  const afterExercise = useTrainingExerciseTimeText(restTimeAfterExercise, 'afterExercise');
  const equipmentList = equipment?.filter(item => item !== null) ?? [];
  // These flags choose the preview: text comes first, rest times show only if there is no text,
  // and equipment only if there is neither.
  const hasText = Boolean(noteText || instructionText);
  const hasRest = Boolean(betweenSets || afterExercise);
  const hasEquipment = equipmentList.length > 0;
  // Without details the button is left out, but the area below the header keeps its collapsed
  // height.
  const hasDetails = hasText || hasRest || hasEquipment;

  const scroller = useRef<ScrollViewHandle>(null);
  // The smaller limit wins. At text scale 1 the space around is 270, so a window 800 high gives
  // min(560, 530) = 530, and one 1000 high gives min(700, 730) = 700.
  const extendedHeight = Math.min(height * EXPANDED_HEIGHT_RATIO, height - getFreeSpaceAround());
  // The preview grows with the text size, otherwise its second line would be cut off for large
  // text.
  const areaHeight = isExtended ? extendedHeight : COLLAPSED_HEIGHT * getTextScale();
  const areaStyle = useAnimatedStyle(() => ({height: withTiming(areaHeight)}), [areaHeight]);
  const {surfaceInvert} = useColors();
  // The second argument is the opacity to take away: 1 makes the colour fully transparent, 0.15
  // leaves an opaque colour at 85 percent. Using the same colour for both states makes the
  // animation a pure fade.
  const backdropColor = transparentize(surfaceInvert, isExtended ? 0.15 : 1);
  const backdropStyle = useAnimatedStyle(() => ({backgroundColor: withTiming(backdropColor)}), [backdropColor]);

  const toggle = () => {
    // Collapsing turns scrolling off, so a text left halfway down would be stuck there and the
    // preview wouldn't show its beginning.
    scroller.current?.scrollTo({y: 0, animated: false});
    setIsExtended(!isExtended);
    // isExtended still has its value from before the tap here, so this tracks expanding but not
    // collapsing.
    if (!isExtended) track('ExerciseDetailsExpanded');
  };
  return (
    <>
      <Animated.View
        pointerEvents="none"
        style={[{position: 'absolute', top: -40, left: 0, width, height: height + 400}, backdropStyle]}
      />
      {header}
      <Animated.View style={areaStyle}>
        <ScrollView ref={scroller} f={1} scrollEnabled={isExtended} showsVerticalScrollIndicator={false}>
          {hasText && (
            <Text
              width={width - SCREEN_EXERCISE_CARD_PADDING}
              color="$textInvertPrimary"
              numberOfLines={isExtended ? undefined : 2}
            >
              {Boolean(noteText) && <ExpandableTextSection title={t('coach_note')} text={noteText!} />}
              {Boolean(noteText && instructionText) && '\n'}
              {Boolean(instructionText) && <ExpandableTextSection title={t('instructions')} text={instructionText!} />}
            </Text>
          )}
          {/* Collapsed, there is only room for the first section. */}
          {hasRest && (isExtended || !hasText) && (
            <YStack gap="$4" pb="$16" pt={noteText ? '$16' : 0}>
              {betweenSets && <RestTimeSection restTimeText={betweenSets} />}
              {afterExercise && <RestTimeSection restTimeText={afterExercise} />}
            </YStack>
          )}
          {hasEquipment && (isExtended || !(hasText || hasRest)) && <Equipment equipment={equipmentList} />}
        </ScrollView>
      </Animated.View>
      {hasDetails && (
        <IconButton
          icon={isExtended ? 'ChevronUpIcon' : 'ChevronDownIcon'}
          variant="primaryLight"
          width="100%"
          pressStyle={{opacity: 0.5}}
          aria-label={t(isExtended ? 'read_less' : 'read_more')}
          aria-expanded={isExtended}
          onPress={toggle}
        />
      )}
    </>
  );
}

/** Taps on the slide don't hide the expanded details. They collapse when the client moves to another slide. */
function useExtension() {
  const {overlayState, isCurrentSet} = useTrainingSetSlideContext();
  const [isExtended, setIsExtended] = useState(false);
  // Also runs after the collapse caused by a slide change, which is what releases the lock. On
  // mount it sets the overlay to visible.
  useEffect(() => {
    overlayState.set(isExtended ? 'visible-locked' : 'visible');
  }, [isExtended, overlayState]);
  useAnimatedReaction(
    () => isCurrentSet.get(),
    (isCurrent, wasCurrent) => {
      // On the first run wasCurrent is null, so only a change from current to not current
      // collapses the text. The reaction runs on the UI thread, and React state has to be set on
      // the RN thread.
      if (wasCurrent && !isCurrent) scheduleOnRN(setIsExtended, false);
    },
  );
  return {isExtended, setIsExtended};
}

/**
 * Returns a fragment to be placed inside a Text, so that title and body flow as one text and the
 * two-line limit covers both. Collapsed, that leaves the title and the first line of the body.
 */
const ExpandableTextSection = ({title, text}: {title: string; text: string}) => (
  <>
    <Text variant="subtitle1Bold" color="$textInvertPrimary">
      {`${title}\n`}
    </Text>
    {`${text}\n`}
  </>
);

const RestTimeSection = ({restTimeText}: {restTimeText: string}) => (
  <XStack ai="center" gap="$4">
    <Icon name="TimerIcon" color="$textInvertPrimary" size="$16" />
    <Text variant="caption1" color="$textInvertPrimary">
      {restTimeText}
    </Text>
  </XStack>
);
