/*
 * Lists a lead's comments in the order received, with author and time, or shows an empty state
 * when there are none. The button below mounts AddCommentDialog, and the dialog's onClose unmounts
 * it again. A comment saved there arrives through the `comments` prop once the cached lead
 * changes, so nothing is added to the list here.
 */
import {useState} from 'react';

import {useMobileTranslation} from '@/i18n';
import {type FormatDateOptions, useFormatDate} from '@/shared/formatting';
import type {Lead} from '@/shared/leads';
import {EmptyState} from '@/shared/screen';
import {Button, ListItem, Text, YStack} from '@/ui';
import {getTextScale} from '@/ui/text/textScale';

import {AddCommentDialog} from './AddCommentDialog';

const moment: FormatDateOptions = {format: 'datetime', month: 'short', year: 'numeric'};

interface LeadScreenCommentsProps {
  leadId: string;
  /**
   * Null, undefined and an empty list look the same here. LeadScreen shows its retry alert instead
   * of this component when the comments failed to load.
   */
  comments: Lead['comments'];
}

export function LeadScreenComments({leadId, comments}: LeadScreenCommentsProps) {
  const {t} = useMobileTranslation({keyPrefix: 'leads.comments'});
  // A comment without a date gets no time column. The column is 88 wide at normal text size and
  // grows with the text scale, so a scale of 1.5 gives 132.
  const {formatDate} = useFormatDate(moment);
  // Mounting is what opens the dialog, so each tap on the button starts with a fresh, open sheet.
  const [isAdding, setIsAdding] = useState(false);
  return (
    <>
      {comments && comments.length > 0 ? (
        comments.map(({id, content, authorEmail, createdAt}) => (
          <ListItem
            key={id}
            size="fit"
            title={
              <ListItem.Title variant="subtitle1Bold" numberOfLines={0}>
                {content}
              </ListItem.Title>
            }
            subtitle={authorEmail ?? ''}
            endComponent={
              createdAt && (
                <Text variant="caption1" color="$textSecondary" ta="right" w={88 * getTextScale()} fs={0}>
                  {formatDate(createdAt)}
                </Text>
              )
            }
          />
        ))
      ) : (
        <YStack f={1} pt="$24">
          <EmptyState
            illustration="PaperPlaneIllustration"
            headline={t('no_comments')}
            subtitle={t('no_comments_desc')}
          />
        </YStack>
      )}
      <Button m="$16" colorVariant="secondary" text={t('add')} onPress={() => setIsAdding(true)} />
      {isAdding && <AddCommentDialog leadId={leadId} onClose={() => setIsAdding(false)} />}
    </>
  );
}
