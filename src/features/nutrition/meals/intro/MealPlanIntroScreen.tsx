/*
 * Shows the introduction that belongs to a meal plan as an HTML page, with a close button and a
 * PDF button in the header. One query supplies both the text and the address of the PDF. The
 * header is set through navigation options, so the query's results have to be passed on to it by
 * an effect.
 */
import {useQuery} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';
import {useLayoutEffect} from 'react';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {MealPlanIntroScreen_IntroTextDocument} from '@/api/operations/nutrition/MealPlan.generated';
import {useMobileTranslation} from '@/i18n';
import {StaticPage} from '@/platform/staticPage';
import {NotFoundScreen} from '@/shared/errors';
import {openLink, openWithErrorToast} from '@/shared/links';
import {useHeaderButton, useParams} from '@/shared/navigation';
import {QueryContent, StatusBar} from '@/shared/screen';
import {Button, XStack, YStack} from '@/ui';

import {getHtml} from './getHtml';
import {MealPlanPdfButton} from './MealPlanPdfButton';

export function MealPlanIntroScreen() {
  // The button at the bottom appears only if navigateToMealPlan was passed.
  const {mealPlanId, name, navigateToMealPlan} = useParams('MealPlanIntroScreen');
  const navigation = useNavigation();
  const {t} = useMobileTranslation();
  // Raises the bottom button above the system's area: an inset of 34 places it 50 from the edge.
  // Its row lets touches beside the button through to the page.
  const {bottom} = useSafeAreaInsets();
  const query = useQuery(MealPlanIntroScreen_IntroTextDocument, {variables: {mealPlanId}});
  // A refetch with data on display doesn't count, so the PDF button stays usable.
  const isLoading = query.loading && !query.data;
  // Empty while the plan loads and also when it has no PDF yet. Only isLoading tells the PDF
  // button which of the two applies.
  const pdf = query.data?.loadPublishedMealPlanForClient?.mealPlanFile?.file?.publicPath;

  useHeaderButton('left', {icon: 'CloseIcon', label: t('common.close'), onPress: navigation.goBack});
  // Each value that the header button uses must be a dependency. Without pdf, for example, the
  // button would keep the empty address from the first render.
  useLayoutEffect(() => {
    navigation.setOptions({
      headerRight: () => <MealPlanPdfButton planId={mealPlanId} name={name} uri={pdf} loading={isLoading} />,
    });
  }, [navigation, mealPlanId, name, pdf, isLoading]);

  const open = (link: string) => openWithErrorToast(openLink(link));

  return (
    <YStack f={1} bg="$white">
      <StatusBar style="dark" />
      <QueryContent
        errorVariant="meal"
        query={query}
        select={data => data.loadPublishedMealPlanForClient}
        whenMissing={<NotFoundScreen />}
        module="MealPlanIntroScreen"
      >
        {({introTextHtml}) => (
          <>
            <StaticPage html={getHtml(introTextHtml ?? '', 'padding: 32px 16px;')} onOpenLink={open} />
            {navigateToMealPlan && (
              <XStack position="absolute" left={0} right={0} bottom={bottom + 16} jc="center" pointerEvents="box-none">
                <Button
                  size="md"
                  text={t('dynamic_meal_plans.meals_screen.show_meal_plan_button')}
                  onPress={navigateToMealPlan}
                />
              </XStack>
            )}
          </>
        )}
      </QueryContent>
    </YStack>
  );
}
