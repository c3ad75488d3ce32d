/*
 * Shows the benefits tab: referral programmes in a header and benefit cards in rows of two. Two
 * independent queries feed it, so the content of one can appear while the other has failed, and a
 * retry refetches just the failed ones. Tapping a card marks the benefit as read, converts it to
 * BenefitDetails and opens the sheet with it.
 */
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

import {getShopLink} from './getShopLink';
import {ReferralBanner} from './ReferralBanner';
import {useBenefits} from './useBenefits';
import {useReferrals} from './useReferrals';
import {type BenefitDetails, YouScreenBenefitModal} from './YouScreenBenefitModal';

type Profile = NonNullable<NonNullable<ActiveCoachBenefitsQuery['me']>['profile']>;
type Benefit = NonNullable<Profile['benefits']>[number];

/**
 * Window height, in density-independent pixels, from which the header may stay fixed. At 700 with
 * one programme it is fixed; at 700 with two programmes, or at 600 with one, it scrolls with the
 * cards.
 */
const MIN_HEIGHT_FOR_FIXED_HEADER = 640;

/**
 * Without props, memo keeps this from rendering again whenever YouTabs does; updates come from its
 * own hooks.
 */
export const YouScreenBenefits = memo(function YouScreenBenefits() {
  const {t} = useMobileTranslation({keyPrefix: 'you.benefits'});
  const {benefits, ...benefitsQuery} = useBenefits();
  const {referralPrograms, ...referralsQuery} = useReferrals();
  const parts = [
    {query: benefitsQuery, result: benefits},
    {query: referralsQuery, result: referralPrograms},
  ];
  // Keeps the query objects themselves, because the retry below calls their refetch.
  const missing = parts.flatMap(({query, result}) => (hasLoadFailed(query, result) ? [query] : []));
  // NetworkStatus.loading stands for a first load. A refetch has another status, so it doesn't
  // count as loading here.
  const isLoading = [benefitsQuery, referralsQuery].some(query => query.networkStatus === NetworkStatus.loading);
  // A list that is undefined because the coach lacks the feature counts as empty. A failed one
  // doesn't, since missing then has an entry and the alert is shown instead.
  const isEmpty = !isLoading && missing.length === 0 && !benefits?.length && !referralPrograms?.length;
  // Used in one of two places: above the scrolling page, or inside it, where a margin of -16
  // cancels the page's horizontal padding.
  const header = <Header />;
  const {height} = useWindowDimensions();
  // Keep the header fixed only if it leaves enough space for the benefits.
  const isHeaderFixed = height >= MIN_HEIGHT_FOR_FIXED_HEADER && (referralPrograms?.length ?? 0) < 2;
  return (
    <YStack f={1}>
      {isHeaderFixed && header}
      <TabPage contentContainerStyle={{flexGrow: 1, px: '$16', pb: '$32', gap: '$12'}}>
        {!isHeaderFixed && <Stack mx={-16}>{header}</Stack>}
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
  // Closing changes isOpen but keeps the benefit, so the sheet still has its content while it
  // closes. Before the first tap there is no sheet at all.
  const [selected, setSelected] = useState<BenefitDetails>();
  const [isOpen, setIsOpen] = useState(false);

  const open = (benefit: Benefit) => {
    markDocumentAsRead(createDocumentKey(benefit));
    trackEvent({feature: 'BenefitsReferrals', action: 'BenefitCardOpened', pageOrScreen: 'YouScreen'});
    setSelected(toBenefitDetails(benefit));
    setIsOpen(true);
  };
  // For a missing benefit an empty flexible box takes the space, so a single card in the last row
  // doesn't grow to the full width.
  const renderCard = (benefit: Benefit | undefined) =>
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

  // Each even index starts a row and takes the next benefit along. With three benefits, index 0 is
  // paired with 1, and index 2 with benefits[3], which is undefined and becomes the empty box.
  return (
    <>
      {benefits.map(
        (benefit, index) =>
          index % 2 === 0 && (
            <XStack key={benefit.id} gap="$12">
              {renderCard(benefit)}
              {renderCard(benefits[index + 1])}
            </XStack>
          ),
      )}
      {selected && <YouScreenBenefitModal benefit={selected} open={isOpen} onClose={() => setIsOpen(false)} />}
    </>
  );
}

/**
 * Replaces nullish texts with empty strings and turns an empty code into undefined. The referral
 * parameters are added only to an existing link, because getShopLink would turn an empty one into
 * a bare query string and the shop button would appear.
 */
const toBenefitDetails = ({id, title, description, purchaseLink, code, coverImage}: Benefit): BenefitDetails => ({
  id,
  title: title ?? '',
  description: description ?? '',
  purchaseLink: purchaseLink ? getShopLink(purchaseLink, title ?? '') : '',
  code: code || undefined,
  coverImage: coverImage?.publicPath ?? '',
});

/**
 * Has the same two columns, gap and height as a row of cards, so the layout barely moves when the
 * benefits arrive.
 */
const CardSkeletons = () => (
  <XStack gap="$12">
    {[0, 1].map(index => (
      <Stack key={index} f={1}>
        <Skeleton height={imageCardSizeMap.md.height} borderRadius="$12" />
      </Stack>
    ))}
  </XStack>
);
