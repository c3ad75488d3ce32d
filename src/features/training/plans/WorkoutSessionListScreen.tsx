/*
 * Shows one plan under a collapsing header, using two queries: one for the sessions and one for
 * the plan's image, PDF and latest version. The route parameters supply the image and the PDF
 * first, so the page frame can appear before either query has finished. The sessions decide what
 * the page contains, and the plan query helps to tell an empty plan from a deleted one. Once both
 * have settled, the latest version is marked as seen. The PDF button in the top bar gets its data
 * through a context, and each row opens its session with `useOpenSession`.
 */
import {useQuery} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';
import {darken, lighten} from 'color2k';
import {LinearGradient} from 'expo-linear-gradient';
import {type ComponentProps, createContext, type ReactNode, useContext, useMemo, useState} from 'react';
import {StyleSheet, useWindowDimensions} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {
  WorkoutSessionListScreen_SessionsDocument,
  type WorkoutSessionListScreen_SessionsQuery,
  WorkoutSessionListScreen_WorkoutPlanByIdDocument,
} from '@/api/operations/training/WorkoutPlans.generated';
import {useLocale, useMobileTranslation} from '@/i18n';
import {isNotFound, NotFoundScreen} from '@/shared/errors';
import {useParams} from '@/shared/navigation';
import {AnimatedTopBar, QueryContent} from '@/shared/screen';
import {CollapsingPage} from '@/shared/screen/CollapsingPage';
import {ExpandableText} from '@/shared/text';
import {getLoadedList} from '@/shared/widgets';
import {Image, ListItem, Skeleton, Text, YStack} from '@/ui';
import {imageCardSizeMap} from '@/ui/rows/imageCardSizes';
import {useColors} from '@/ui/theme/VexiaThemeProvider';

import {NoSessions} from './NoSessions';
import {prettyMuscleGroups} from './prettyMuscleGroups';
import {useMarkPlanVersionSeen} from './useMarkPlanVersionSeen';
import {useOpenSession} from './useOpenSession';
import {WorkoutPlanPdfButton} from './WorkoutPlanPdfButton';

const {width: imageWidth, imageProps} = imageCardSizeMap.lg;
/**
 * Sent as variables of the plan query, so that the requested image has the dimensions of the large
 * card.
 */
const imageSize = {imageWidth, imageHeight: imageProps.height};

/**
 * Used both for the raw list that the hook below needs and, through `getLoadedList`, for the
 * content. If a link in the chain is missing, there is no list.
 */
const selectSessions = ({me}: WorkoutSessionListScreen_SessionsQuery) =>
  me?.profile?.fitnessPackage?.workoutPlanSessions;
/**
 * Derived from the selector, so the row type follows the query when its fields change.
 */
type PlannedSession = NonNullable<ReturnType<typeof selectSessions>>[number];

/** A plan that the coach wrote for this client, with its sessions. */
export function WorkoutSessionListScreen() {
  const {workoutPlanId, isNewWorkout, image, uri} = useParams('WorkoutSessionListScreen');
  const sessionsQuery = useQuery(WorkoutSessionListScreen_SessionsDocument, {variables: {workoutPlanId}});
  const planQuery = useQuery(WorkoutSessionListScreen_WorkoutPlanByIdDocument, {
    variables: {workoutPlanId, ...imageSize},
  });
  const plan = planQuery.data?.workoutPlan;
  // Undefined until the query has data. An empty list is kept as such, which matters for
  // `isUpToDate` below.
  const sessions = sessionsQuery.data && selectSessions(sessionsQuery.data);

  // Waits for both queries, so that the latest version and the version of the listed sessions
  // aren't taken from half-loaded data. An empty list is truthy, so a plan without sessions is
  // marked as seen too; it then has no `workoutPlanVersionId`, and no tracking is reset.
  useMarkPlanVersionSeen({
    latestVersion: plan?.latestPublishedVersion,
    workoutPlanVersionId: sessions?.[0]?.workoutPlanVersionId,
    hasTrackedWorkouts: plan?.hasTrackedWorkouts ?? false,
    // The screen that passes `isNewWorkout` has already marked the version as seen.
    isUpToDate: !isNewWorkout && Boolean(sessions) && !sessionsQuery.loading && !planQuery.loading,
  });

  // The route parameters win and the loaded plan fills the gaps. `??` moves on only for null and
  // undefined.
  const page = {
    imageUri: image?.thumbnailPath ?? plan?.latestPublishedVersion?.image?.thumbnailPath,
    pdf: uri ?? plan?.latestPdf?.publicPath,
  };
  // The same frame as the loaded page, with placeholders for the sessions. It is used a second
  // time below, while an empty list still waits for the plan query.
  const loadingPage = <PlanPage {...page} skeleton={<Loading />} />;
  return (
    <QueryContent
      query={sessionsQuery}
      select={data => getLoadedList(sessionsQuery, selectSessions(data))}
      skeleton={loadingPage}
      module="WorkoutSessionListScreen"
    >
      {loadedSessions => {
        // The server may return an empty list for a deleted plan too.
        if (loadedSessions.length === 0 && !plan) {
          // Until the plan query settles, an empty list could mean either a plan without sessions
          // or a deleted plan, so keep the placeholders.
          if (planQuery.loading) return loadingPage;
          // No plan and no error, or a not-found error, means that the plan is gone. Other errors,
          // such as a lost connection, prove nothing about it, so they fall through to the page
          // with its empty state.
          if (!planQuery.error || isNotFound(planQuery.error)) return <NotFoundScreen />;
        }
        return <PlanPage {...page} sessions={loadedSessions} />;
      }}
    </QueryContent>
  );
}

interface PlanPageProps {
  imageUri: string | null | undefined;
  pdf: string | null | undefined;
  /**
   * Undefined while loading, and empty if the plan has no sessions. Only the empty list displays
   * `NoSessions`, so don't default this to `[]`.
   */
  sessions?: readonly PlannedSession[];
  /** Displayed while the sessions are loading. */
  skeleton?: ReactNode;
}

const BAR_HEIGHT = 65;

function PlanPage({imageUri, pdf, sessions, skeleton}: PlanPageProps) {
  const {t} = useMobileTranslation();
  const navigation = useNavigation();
  const {width} = useWindowDimensions();
  // With a top inset of 47, the collapsed header is 47 + 65 = 112 high. Without an image it
  // expands to 112 + 60 = 172; with one, it takes half the window's width, for example 195 of 390.
  const collapsedHeight = useSafeAreaInsets().top + BAR_HEIGHT;
  // Updated by `CollapsingPage.Title` as the large title comes and goes, and passed on to the top
  // bar.
  const [isTitleVisible, setIsTitleVisible] = useState(true);
  // The plan's name and introduction are read from its first session. While loading or without
  // sessions both are undefined, and the top bar falls back to the translated title.
  const {workoutPlanVersionName: name, introContent} = sessions?.[0] ?? {};

  return (
    <PdfContext value={{uri: pdf, name}}>
      <CollapsingPage
        header={
          imageUri ? <Image source={imageUri} contentFit="cover" style={StyleSheet.absoluteFill} /> : <BrandHeader />
        }
        expandedHeight={imageUri ? width / 2 : Math.max(collapsedHeight + 60, 120)}
        collapsedHeight={collapsedHeight}
        maxShade={imageUri ? 0.6 : 0}
        topBar={
          <AnimatedTopBar
            goBack={navigation.goBack}
            title={name || t('workouts.title')}
            titleVisible={isTitleVisible}
            withHeaderImage={Boolean(imageUri)}
            RightComponent={PdfButton}
          />
        }
      >
        {skeleton}
        {sessions?.length === 0 && <NoSessions />}
        {Boolean(sessions?.length) && (
          <>
            <CollapsingPage.Title onVisibleChange={setIsTitleVisible}>
              <YStack px="$16" pt="$24" pb="$8" gap="$8">
                <Text variant="title1" accessibilityRole="header">
                  {name}
                </Text>
                <ExpandableText expandableText={introContent} height={80} renderAsHtml isMarkDown={false} />
              </YStack>
            </CollapsingPage.Title>
            <YStack pb="$32">
              {sessions!.map((session, index) => (
                <SessionRow
                  key={session.workoutSessionId ?? index}
                  session={session}
                  isLastItem={index === sessions!.length - 1}
                />
              ))}
            </YStack>
          </>
        )}
      </CollapsingPage>
    </PdfContext>
  );
}

/**
 * `RightComponent` takes a component and not an element, so the URL and the name can't be passed
 * as props. The button reads them from here, and the plan's id from the route.
 */
const PdfContext = createContext<Pick<ComponentProps<typeof WorkoutPlanPdfButton>, 'uri' | 'name'>>({});

/** Must be a constant: a new component would remount the button, which would lose its loading state. */
const PdfButton = () => (
  <WorkoutPlanPdfButton {...useContext(PdfContext)} planId={useParams('WorkoutSessionListScreen').workoutPlanId} />
);

function BrandHeader() {
  const {coachPrimary} = useColors();
  // Keeps the same array until the coach's colour changes. The gradient runs diagonally from a
  // slightly darker to a slightly lighter shade of it.
  const colors = useMemo(() => [darken(coachPrimary, 0.1), lighten(coachPrimary, 0.1)] as const, [coachPrimary]);
  return <LinearGradient colors={colors} start={{x: 0, y: 0}} end={{x: 1, y: 1}} style={StyleSheet.absoluteFill} />;
}

interface SessionRowProps {
  session: PlannedSession;
  isLastItem: boolean;
}

function SessionRow({session, isLastItem}: SessionRowProps) {
  const {workoutSessionId, workoutPlanVersionId, sessionName, totalExercises, totalSets, data} = session;
  const {t} = useMobileTranslation();
  const locale = useLocale();
  const openSession = useOpenSession();
  // `data` supplies the two lists of muscle groups. Spreading null or undefined adds nothing, so a
  // session without `data` gets an empty string.
  const muscleGroups = prettyMuscleGroups({...data, t, locale});
  // False if the number is null. The subtitle filters out false and empty parts before joining, so
  // no stray bullet appears when just one of the two is there.
  const exercises = totalExercises !== null && t('workouts.activity_count', {count: totalExercises});
  // Without an id, pressing the row does nothing.
  const open = () => workoutSessionId && openSession({id: workoutSessionId, workoutPlanVersionId});
  return (
    <ListItem
      title={<ListItem.Title numberOfLines={2}>{sessionName}</ListItem.Title>}
      subtitle={
        <ListItem.Subtitle numberOfLines={2}>{[exercises, muscleGroups].filter(Boolean).join(' • ')}</ListItem.Subtitle>
      }
      endComponent={
        <Text variant="subtitle2" color="$textSecondary" flexShrink={0}>
          {totalSets !== null && t('workouts.set_count', {count: totalSets})}
        </Text>
      }
      isLastItem={isLastItem}
      onPress={open}
    />
  );
}

const Loading = () => (
  <YStack pt="$24" gap="$16">
    <Skeleton.Text variant="title1" width="60%" mx="$16" />
    <YStack>
      {[0, 1, 2].map(row => (
        <ListItem.Loading key={row} startSkeleton="none" />
      ))}
    </YStack>
  </YStack>
);
