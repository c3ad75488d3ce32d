/*
 * Shows the library tab: the lessons widget as the header of a list of the coach's files. The file
 * query comes from the parent and the lessons from useLessons, so pulling to refresh refetches
 * both. Tapping a file marks it as read and opens it, on Android through openPdfAndroid and
 * elsewhere in FileScreen.
 */
import {useNavigation, useScrollToTop} from '@react-navigation/native';
import type {FlashListRef} from '@shopify/flash-list';
import {memo, useRef, useState} from 'react';

import type {YouScreen_DataQuery, YouScreenLibrary_ProfileFragment} from '@/api/operations/account/YouScreen.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {createDocumentKey, useStorageContext} from '@/core/storage/StorageContext';
import {LessonsWidget, useLessons} from '@/features/lessons';
import {dateToMidSentence, useLocale, useMobileTranslation} from '@/i18n';
import {openInPdfApp} from '@/platform/pdfApp';
import {IS_ANDROID} from '@/platform/target';
import {openLink} from '@/shared/links';
import {CenteredActivityIndicator, EmptyState} from '@/shared/screen';
import {getUrlToLoad} from '@/shared/web-view/getUrlToLoad';
import {FailedWidget, hasLoadFailed, type WidgetQuery} from '@/shared/widgets';
import {Badge, CardListItem, Icon, ignoreDoublePress, ListItem, Stack, Text, YStack} from '@/ui';
import {useFormatRelativeDate} from '@/ui/display/useFormatRelativeDate';
import {List} from '@/ui/layout/List';

type CoachFile = NonNullable<YouScreenLibrary_ProfileFragment['files']>[number];

interface YouScreenLibraryProps {
  /**
   * YouTabs passes its own query, so the tab's flag for new content and this list rest on the same
   * result.
   */
  query: WidgetQuery & {data?: YouScreen_DataQuery};
}

export const YouScreenLibrary = memo(function YouScreenLibrary({query}: YouScreenLibraryProps) {
  const {t} = useMobileTranslation();
  const {lessons, refetch: refetchLessons} = useLessons();
  const [isRefreshing, setIsRefreshing] = useState(false);
  // useScrollToTop needs this ref to scroll the list up when the user taps the navigation tab that
  // is already active.
  const list = useRef<FlashListRef<CoachFile>>(null);
  useScrollToTop(list);
  const profile = query.data?.me?.profile;
  const hasFailed = hasLoadFailed(query, profile?.files);
  const files = profile?.files ?? [];

  // Promise.allSettled fulfils even if a refetch is rejected, so the refresh indicator also
  // disappears after a failure.
  const refresh = async () => {
    setIsRefreshing(true);
    await Promise.allSettled([query.refetch(), refetchLessons()]); // on errors, the old content stays
    setIsRefreshing(false);
  };

  // A failed load has to get past this line, or the indicator would never go away. The list below
  // then shows FailedWidget in its header, with the lessons still available.
  if (!profile && !hasFailed) return <CenteredActivityIndicator />;
  // Compares with 0 on purpose: while lessons is undefined it isn't known whether there are any,
  // so the list is shown instead of the empty state.
  if (!hasFailed && files.length === 0 && lessons?.length === 0) {
    return (
      <EmptyState
        illustration="ClapperBoardIllustration"
        headline={t('you.no_content_yet')}
        subtitle={t('you.library_empty_state_subtitle')}
      />
    );
  }
  return (
    <List
      ref={list}
      data={files}
      keyExtractor={({id}) => id}
      renderItem={({item}) => <FileRow file={item} />}
      refreshing={isRefreshing}
      onRefresh={() => void refresh()}
      showsVerticalScrollIndicator={false}
      contentContainerStyle={{paddingTop: 4, paddingBottom: 32}}
      ListHeaderComponent={
        <YStack gap="$16" pb="$8">
          <LessonsWidget />
          {hasFailed && <FailedWidget header={t('documents.files_title')} query={query} />}
          {files.length > 0 && (
            <Text variant="title2" mx="$16" accessibilityRole="header">
              {t('documents.files_title')}
            </Text>
          )}
        </YStack>
      }
    />
  );
});

/**
 * With memo, a row renders again when its file object changes or one of its hooks reports a
 * change, not each time the list does.
 */
const FileRow = memo(function FileRow({file}: {file: CoachFile}) {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const navigation = useNavigation();
  const {trackEvent} = useAnalyticsTracker();
  const {getDocumentReadStatus, markDocumentAsRead} = useStorageContext();
  const {formatRelativeDate} = useFormatRelativeDate();
  const locale = useLocale();
  const {name, publicPath, createdAt} = file;
  // The same key serves for reading and for marking, so the badge for new files goes away once the
  // file has been opened.
  const key = createDocumentKey(file);
  const isRead = getDocumentReadStatus(key);

  const open = () => {
    trackEvent({feature: 'Files', action: 'FileOpened', pageOrScreen: 'YouScreen'});
    markDocumentAsRead(key);
    const uri = publicPath ?? '';
    if (IS_ANDROID) {
      // Comes before the opening, which is asynchronous and not awaited here.
      ignoreDoublePress();
      void openPdfAndroid(uri);
    } else navigation.navigate('FileScreen', {title: name ?? '', uri, uriType: 'pdf'});
  };
  return (
    <Stack px="$16" pb="$12">
      <CardListItem
        // File names often differ only at the end.
        title={
          <ListItem.Title variant="subtitle1Bold" numberOfLines={2}>
            {name}
          </ListItem.Title>
        }
        subtitle={
          createdAt && t('added_x_date', {date: dateToMidSentence(formatRelativeDate(new Date(createdAt)), locale)})
        }
        startComponent={<CardListItem.Avatar icon={<Icon name="FilesIcon" />} />}
        endComponent={!isRead && <Badge value={t('new').toUpperCase()} />}
        onPress={open}
      />
    </Stack>
  );
});

/** Falls back to an online viewer if no app can open PDFs. */
async function openPdfAndroid(data: string) {
  // Any error from openInPdfApp leads to the viewer, not just a missing app. If opening the
  // viewer's link fails as well, that is only logged, so the caller can ignore the promise.
  try {
    await openInPdfApp(data);
  } catch {
    await openLink(getUrlToLoad(data, 'pdf')).catch((error: unknown) => console.warn(error));
  }
}
