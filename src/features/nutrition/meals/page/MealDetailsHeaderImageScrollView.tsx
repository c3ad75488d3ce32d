import {useNavigation} from '@react-navigation/native';
import {createContext, type ReactNode, useContext} from 'react';
import {StyleSheet} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {AnimatedTopBar, rem} from '@/shared/screen';
import {CollapsingPage} from '@/shared/screen/CollapsingPage';
import {Image, Stack, XStack, YStack} from '@/ui';
import type {StackProps} from '@/ui/layout/Stack';

import {RecipeImagePlaceholder} from '../../images/RecipeImagePlaceholder';

const OPEN_HEIGHT = rem(240);
/** How far the content overlaps the image. */
const OVERLAP = rem(20);
const COLLAPSED_HEIGHT_BELOW_STATUS_BAR = 65;

const RightContext = createContext<ReactNode>(null);

interface MealDetailsHeaderImageScrollViewProps {
  /** Shown in the top bar once the page's own title has scrolled away. */
  mealName: string;
  imageSource?: string | null;
  /** Shown over the image. Must be positioned absolutely. */
  headerChildren?: ReactNode;
  /** Whether the page's own title is visible. See `TriggeringView`. */
  headerTextVisible?: boolean;
  /** At the right end of the top bar. */
  rightComponent?: ReactNode;
  /** The content, wrapped in a `MealDetailsHeaderImageScrollView.Container`. */
  children?: ReactNode;
}

/** The image shrinks and darkens below a fixed top bar while the user scrolls. */
export function MealDetailsHeaderImageScrollView({
  mealName,
  imageSource,
  headerChildren,
  headerTextVisible = false,
  rightComponent,
  children,
}: MealDetailsHeaderImageScrollViewProps) {
  const navigation = useNavigation();
  return (
    <RightContext value={rightComponent}>
      <CollapsingPage
        header={
          <>
            <Image source={imageSource || RecipeImagePlaceholder} contentFit="cover" style={StyleSheet.absoluteFill} />
            <Stack position="absolute" top={0} bottom={OVERLAP} left={0} right={0}>
              {headerChildren}
            </Stack>
          </>
        }
        expandedHeight={OPEN_HEIGHT}
        collapsedHeight={useSafeAreaInsets().top + COLLAPSED_HEIGHT_BELOW_STATUS_BAR}
        topBar={
          <AnimatedTopBar
            withHeaderImage
            title={mealName}
            titleVisible={headerTextVisible}
            goBack={() => navigation.goBack()}
            RightComponent={RightContent}
          />
        }
      >
        {children}
      </CollapsingPage>
    </RightContext>
  );
}

/** A stable component that reads its content from a context. The top bar would remount the buttons of a new one. */
const RightContent = () => (
  <XStack gap="$16" ml="$8" mr="$12">
    {useContext(RightContext)}
  </XStack>
);

const Container = (props: StackProps) => (
  <YStack fg={1} gap="$16" mt={-OVERLAP} padding="$16" pb="$32" bg="$white" borderTopRightRadius={20} {...props} />
);

interface TriggeringViewProps {
  /** Called with false when the content has scrolled under the top bar, and with true when it is visible again. */
  onDisplayChange: (isDisplayed: boolean) => void;
  children: ReactNode;
}

/** Wraps the page's own title. Must be a direct child of `Container`. */
const TriggeringView = ({onDisplayChange, children}: TriggeringViewProps) => (
  <CollapsingPage.Title onVisibleChange={onDisplayChange}>{children}</CollapsingPage.Title>
);

MealDetailsHeaderImageScrollView.Container = Container;
MealDetailsHeaderImageScrollView.TriggeringView = TriggeringView;
