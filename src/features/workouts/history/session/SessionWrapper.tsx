/*
 * Provides the frame around a session's content. With the new tracker that is a plain scroll view;
 * otherwise it is a collapsing page whose header shows the workout's photo or, without one, a
 * gradient in the coach's colours. SessionTopSection follows the same flag and adds a raised
 * background in the new layout alone.
 */
import {useNavigation} from '@react-navigation/native';
import {LinearGradient} from 'expo-linear-gradient';
import type {ReactNode} from 'react';
import {StyleSheet} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import type {ClientWorkoutHistoryItem_Query} from '@/api/operations/workouts/WorkoutHistory.generated';
import {useCoachFeatures} from '@/core/profile/useProfile';
import {AnimatedTopBar} from '@/shared/screen';
import {CollapsingPage} from '@/shared/screen/CollapsingPage';
import {Image, ScrollView, YStack} from '@/ui';
import {getAccessibleName} from '@/ui/getAccessibilityProps';
import {legacyColors, useCoachTheme} from '@/ui/legacy';

/**
 * The history item with the nulls of profile and item stripped; the wrapper needs just two of its
 * fields.
 */
type Item = NonNullable<NonNullable<ClientWorkoutHistoryItem_Query['profile']>['clientWorkoutHistoryItem']>;

interface SessionWrapperProps {
  item: Pick<Item, 'sessionName' | 'image'>;
  /** Whether the title in the page is visible. Otherwise the top bar shows it. */
  headerTextVisible: boolean;
  children: ReactNode;
}

/**
 * Height of the top bar without the safe area, which is added below.
 */
const BAR_HEIGHT = 65;
const IMAGE_HEIGHT = 270;
/** How far the page overlaps its header, for the rounded corner. */
const OVERLAP = 20;

/**
 * The hooks all run before the early return, so their order holds if the flag changes while the
 * screen is mounted.
 */
export function SessionWrapper({item: {sessionName, image}, headerTextVisible, children}: SessionWrapperProps) {
  const {newTrainingTracker} = useCoachFeatures();
  const navigation = useNavigation();
  const {top, bottom} = useSafeAreaInsets();
  if (newTrainingTracker) return <ScrollView f={1}>{children}</ScrollView>;

  const imageUrl = image?.thumbnailPath;
  // With a top inset of 47 the closed header is 47 + 65 = 112 high. Without a photo it opens to
  // 172, with one to 270.
  const shutHeight = top + BAR_HEIGHT;
  // The page moves up by the same 20 that rounds its corner, so the header shows behind the curve
  // and leaves no gap. The shade is for photos; the gradient gets none.
  return (
    <CollapsingPage
      header={
        imageUrl ? (
          <Image
            source={imageUrl}
            contentFit="cover"
            alt={getAccessibleName('workout cover photo')}
            style={StyleSheet.absoluteFill}
          />
        ) : (
          <CoachGradient />
        )
      }
      expandedHeight={imageUrl ? IMAGE_HEIGHT : shutHeight + 60}
      collapsedHeight={shutHeight}
      maxShade={imageUrl ? 0.6 : 0}
      topBar={
        <AnimatedTopBar
          goBack={navigation.goBack}
          title={sessionName ?? ''}
          titleVisible={headerTextVisible}
          withHeaderImage={Boolean(imageUrl)}
        />
      }
    >
      <YStack fg={1} mt={-OVERLAP} pb={bottom + 32} bg={legacyColors.background} borderTopRightRadius={OVERLAP}>
        {children}
      </YStack>
    </CollapsingPage>
  );
}

function CoachGradient() {
  // The title is white, and some coaches' light shade is nearly white too.
  const {primaryDark, primary} = useCoachTheme().colors;
  // Runs from the top right corner, where the dark shade is, to the bottom left.
  return (
    <LinearGradient
      colors={[primaryDark, primary]}
      start={{x: 1, y: 0}}
      end={{x: 0, y: 1}}
      style={StyleSheet.absoluteFill}
    />
  );
}

/**
 * The z-index lets the shadow fall over the content that follows, which would otherwise be drawn
 * on top of it.
 */
export function SessionTopSection({children}: {children: ReactNode}) {
  const {newTrainingTracker} = useCoachFeatures();
  if (!newTrainingTracker) return children;
  return (
    <YStack zi="$12" bg="$surfacePrimary" boxShadow="0px 4px 4px rgba(30, 47, 47, 0.09)">
      {children}
    </YStack>
  );
}
