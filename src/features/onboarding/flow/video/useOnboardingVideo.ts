/*
 * Looks up the welcome video of the user's product and offers a function that opens it. A missing
 * link anywhere in the nested result leads to the same fallback as a query that is still loading.
 */
import {useQuery} from '@apollo/client/react';
import {StackActions, useNavigation} from '@react-navigation/native';

import {
  OnboardingWelcomeVideoQueryDocument,
  type OnboardingWelcomeVideoQueryQuery,
} from '@/api/operations/onboarding/Onboarding.generated';

/** Without a response in time, the video is skipped. */
export function useOnboardingVideo() {
  const navigation = useNavigation();
  const {data} = useQuery(OnboardingWelcomeVideoQueryDocument);
  const video = getWelcomeVideo(data);
  return {
    video,
    shouldShowWelcomeVideo: video.videoUrl !== '',
    /** Closes the onboarding and opens the video over the tabs. */
    navigateToWelcomeVideoScreen: () => {
      // Has to come before `navigate`, as popping afterwards would remove the video screen again.
      navigation.dispatch(StackActions.popToTop());
      navigation.navigate('OnboardingWelcomeVideoScreen', video);
    },
  };
}

function getWelcomeVideo(data: OnboardingWelcomeVideoQueryQuery | undefined) {
  const video = data?.me?.profile?.clientPeriod?.product?.details?.features?.welcomeVideo;
  // `||` instead of `??`, so that an empty converted path also falls back to the uploaded file.
  return {
    title: video?.title ?? '',
    videoUrl: video?.file?.convertedVersion?.publicPath || video?.file?.publicPath || '',
  };
}
