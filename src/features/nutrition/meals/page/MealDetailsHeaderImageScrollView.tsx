import {useNavigation} from '@react-navigation/native';
import {createContext, type ReactNode, useContext} from 'react';
import {StyleSheet} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {AnimatedTopBar, rem} from '@/shared/screen';
import {CollapsingPage} from '@/shared/screen/CollapsingPage';
import {Image, Stack, XStack, YStack} from '@/ui';
import type {StackProps} from '@/ui/layout/Stack';

import {RecipeImagePlaceholder} from '../../pictures/RecipeImagePlaceholder';

const OPEN_HEIGHT = rem(240);
/** How far the page's card lies over the picture. */
const OVERLAP = rem(20);
const SHUT_HEIGHT_BELOW_STATUS_BAR = 65;

const RightContext = createContext<ReactNode>(null);

interface MealDetailsHeaderImageScrollViewProps {
  /** The top bar shows it once the page's own title has gone. */
  mealName: string;
  imageSource?: string | null;
  /** Lies over the picture, and places itself. */
  headerChildren?: ReactNode;
  /** Whether the page's own title is in view: see `TriggeringView`. */
  headerTextVisible?: boolean;
  /** At the end of the top bar. */
  rightComponent?: ReactNode;
  /** A `MealDetailsHeaderImageScrollView.Container` with the page in it. */
  children?: ReactNode;
}

/** A page about a meal. Its picture shrinks and darkens under a fixed top bar as the page scrolls. */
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
        openHeight={OPEN_HEIGHT}
        shutHeight={useSafeAreaInsets().top + SHUT_HEIGHT_BELOW_STATUS_BAR}
        topBar={
          <AnimatedTopBar
            withHeaderImage
            title={mealName}
            titleVisible={headerTextVisible}
            goBack={() => navigation.goBack()}
            RightComponent={RightSide}
          />
        }
      >
        {children}
      </CollapsingPage>
    </RightContext>
  );
}

/** One component for good: the bar would build another one's buttons anew each time that they change. */
const RightSide = () => (
  <XStack gap="$16" ml="$8" mr="$12">
    {useContext(RightContext)}
  </XStack>
);

/** The page's card. */
const Container = (props: StackProps) => (
  <YStack fg={1} gap="$16" mt={-OVERLAP} padding="$16" pb="$32" bg="$white" borderTopRightRadius={20} {...props} />
);

interface TriggeringViewProps {
  /** Told false when the content has scrolled away under the top bar, and true when it is back. */
  onDisplayChange: (isDisplayed: boolean) => void;
  children: ReactNode;
}

/** Goes around the page's own title, directly in the `Container`. */
const TriggeringView = ({onDisplayChange, children}: TriggeringViewProps) => (
  <CollapsingPage.Title onVisibleChange={onDisplayChange}>{children}</CollapsingPage.Title>
);

MealDetailsHeaderImageScrollView.Container = Container;
MealDetailsHeaderImageScrollView.TriggeringView = TriggeringView;
