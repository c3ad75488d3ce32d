import {NetworkStatus} from '@apollo/client';
import {memo, useState} from 'react';
import {useWindowDimensions} from 'react-native';

import type {ActiveCoachBenefitsQuery} from '@/api/operations/account/BenefitsAndReferrals.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {createDocumentKey, useStorageContext} from '@/core/storage/StorageContext';
import {useMobileTranslation} from '@/i18n';
import {RetryAlert} from '@/shared/errors';
import {EmptyState, TabPage, WidgetHeader} from '@/shared/screen';
import {hasLoadFailed} from '@/shared/widgets';
import {ImageCard, Skeleton, Stack, XStack, YStack} from '@/ui';
import {imageCardSizeMap} from '@/ui/rows/imageCardSizes';

import {ReferralBanner} from './ReferralBanner';
import {getShopLink} from './shopLink';
import {useBenefits} from './useBenefits';
import {useReferrals} from './useReferrals';
import {type ShownBenefit, YouScreenBenefitModal} from './YouScreenBenefitModal';

type Profile = NonNullable<NonNullable<ActiveCoachBenefitsQuery['me']>['profile']>;
type Benefit = NonNullable<Profile['benefits']>[number];

const SMALL_PHONE = 640;

/** What the coach offers beside the coaching itself. */
export const YouScreenBenefits = memo(function YouScreenBenefits() {
  const {t} = useMobileTranslation({keyPrefix: 'you.benefits'});
  const {benefits, ...benefitsQuery} = useBenefits();
  const {referralPrograms, ...referralsQuery} = useReferrals();
  const parts = [
    {query: benefitsQuery, known: benefits},
    {query: referralsQuery, known: referralPrograms},
  ];
  const missing = parts.flatMap(({query, known}) => (hasLoadFailed(query, known) ? [query] : []));
  const isLoading = [benefitsQuery, referralsQuery].some(query => query.networkStatus === NetworkStatus.loading);
  const isEmpty = !isLoading && missing.length === 0 && !benefits?.length && !referralPrograms?.length;
  const header = <Header />;
  const {height} = useWindowDimensions();
  // One programme stays in sight. More, or a small phone, would leave no room for the benefits below.
  const staysInSight = height >= SMALL_PHONE && (referralPrograms?.length ?? 0) < 2;
  return (
    <YStack f={1}>
      {staysInSight && header}
      <TabPage contentContainerStyle={{flexGrow: 1, px: '$16', pb: '$32', gap: '$12'}}>
        {!staysInSight && <Stack mx={-16}>{header}</Stack>}
        {missing.length > 0 && <RetryAlert onRetry={() => Promise.all(missing.map(({refetch}) => refetch()))} />}
        {benefitsQuery.networkStatus === NetworkStatus.loading && !benefits && <CardSkeletons />}
        {benefits && <BenefitCards benefits={benefits} />}
        {isEmpty && <EmptyState illustration="AwardIllustration" headline={t('empty')} />}
      </TabPage>
    </YStack>
  );
});

function Header() {
  const {t} = useMobileTranslation({keyPrefix: 'you.benefits'});
  const {referralPrograms, avatarURL} = useReferrals();
  return (
    <WidgetHeader header={t('widgetTitle')} px="$16" pt="$4" pb="$16">
      {referralPrograms?.map(program => (
        <ReferralBanner key={program.id} referral={program} avatarUri={avatarURL ?? ''} />
      ))}
    </WidgetHeader>
  );
}

function BenefitCards({benefits}: {benefits: readonly Benefit[]}) {
  const {t} = useMobileTranslation({keyPrefix: 'you.benefits'});
  const {trackEvent} = useAnalyticsTracker();
  const {getDocumentReadStatus, markDocumentAsRead} = useStorageContext();
  const [chosen, setChosen] = useState<ShownBenefit>();
  const [isOpen, setIsOpen] = useState(false);

  const open = (benefit: Benefit) => {
    markDocumentAsRead(createDocumentKey(benefit));
    trackEvent({feature: 'BenefitsReferrals', action: 'BenefitCardOpened', pageOrScreen: 'YouScreen'});
    setChosen(asShown(benefit));
    setIsOpen(true);
  };
  const draw = (benefit: Benefit | undefined) =>
    benefit ? (
      <ImageCard
        size="md"
        flexHorizontal={1}
        title={benefit.title ?? ''}
        imageSource={benefit.coverImage?.publicPath}
        badge={getDocumentReadStatus(createDocumentKey(benefit)) ? undefined : t('new')}
        onPress={() => open(benefit)}
      />
    ) : (
      <Stack f={1} />
    );

  return (
    <>
      {benefits.map(
        (benefit, place) =>
          place % 2 === 0 && (
            <XStack key={benefit.id} gap="$12">
              {draw(benefit)}
              {draw(benefits[place + 1])}
            </XStack>
          ),
      )}
      {chosen && <YouScreenBenefitModal benefit={chosen} open={isOpen} onClose={() => setIsOpen(false)} />}
    </>
  );
}

const asShown = ({id, title, description, purchaseLink, code, coverImage}: Benefit): ShownBenefit => ({
  id,
  title: title ?? '',
  description: description ?? '',
  purchaseLink: purchaseLink ? getShopLink(purchaseLink, title ?? '') : '',
  code: code || undefined,
  coverImage: coverImage?.publicPath ?? '',
});

const CardSkeletons = () => (
  <XStack gap="$12">
    {[0, 1].map(place => (
      <Stack key={place} f={1}>
        <Skeleton height={imageCardSizeMap.md.height} borderRadius="$12" />
      </Stack>
    ))}
  </XStack>
);
