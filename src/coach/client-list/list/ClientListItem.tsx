/*
 * Renders one client in the list: avatar, name, date, a line of text and a row of badges. The sort
 * order decides what the text and date describe, through useSummary, and how DateComponent formats
 * the date. Badges collects unread messages, a new check-in, a due reminder, status badges and
 * tags. Unread messages also make the texts semi-bold. The component keeps no state of its own and
 * leaves presses to its parent.
 */
import {type ComponentProps, memo} from 'react';
import {Pressable, StyleSheet, View} from 'react-native';

import type {ClientListItem_ClientFragment} from '@/api/operations/clients/ClientList.generated';
import {useMessengerTranslation} from '@/i18n';
import {type TimestampOptions, useFormatTimestamp} from '@/shared/formatting';
import {BellIcon} from '@/ui/icons/Bell.icon';
import {CheckInIcon} from '@/ui/icons/CheckIn.icon';
import {Avatar, Caption, Chip, Colors, Palette, Subtitle1, Subtitle2} from '@/ui/messenger';
import {isDeepEqual} from '@/ui/rows/isDeepEqual';

import {ClientListSort} from '../listState';
import {getMessageLine} from './getMessageLine';
import {ChatIcon} from './icons';
import {useStatusBadges} from './useStatusBadges';

/**
 * The generated fragment is the row type for the list and for the state and badge helpers, so a
 * field they need has to be in that fragment first.
 */
export type ListedClient = ClientListItem_ClientFragment;

interface ClientListItemProps {
  client: ListedClient;
  orderBy: ClientListSort;
  onPress: () => void;
  /** Whether its conversation is open beside the list. */
  active?: boolean;
}

/**
 * Compared with isDeepEqual instead of memo's shallow check, so a reload that delivers equal data
 * in new objects doesn't render the row again.
 */
export const ClientListItem = memo(function ClientListItem({
  client,
  orderBy,
  onPress,
  active = false,
}: ClientListItemProps) {
  const {line, date} = useSummary(client, orderBy);
  const fullName = client.profile?.fullName ?? '';
  // A count of 0, null or a missing profile all give the regular weight.
  const fontWeight = client.profile?.unreadMessageCount ? 'semiBold' : 'regular';
  // Boolean(line) matters because a message of only spaces can be trimmed to an empty string, and
  // React Native rejects bare strings inside a View. In the style array later entries win, so a
  // pressed row is dimmed even when active.
  return (
    <Pressable
      testID="clientListItem"
      accessibilityRole="button"
      onPress={onPress}
      style={({pressed}) => [styles.row, active && styles.active, pressed && styles.pressed]}
    >
      <Avatar fullName={fullName} avatarUrl={client.profile?.avatar?.thumbnailPath} size={55} />
      <View style={styles.texts}>
        <View style={styles.firstLine}>
          <Subtitle1 text={fullName} fontWeight={fontWeight} numberOfLines={1} style={styles.name} />
          {date && <DateComponent date={date} fontWeight={fontWeight} orderBy={orderBy} />}
        </View>
        {Boolean(line) && <Subtitle2 text={line} fontWeight={fontWeight} numberOfLines={1} />}
        <Badges client={client} />
      </View>
    </Pressable>
  );
}, isDeepEqual);

/** The message, check-in or reminder by which the list is sorted. */
function useSummary({latestMesssage, earliestUnreadMessage, profile}: ListedClient, orderBy: ClientListSort) {
  const {t} = useMessengerTranslation({keyPrefix: 'client_list'});
  // Only the first reminder is used. Without one, both fields are undefined and the row shows just
  // the name and badges.
  if (orderBy === ClientListSort.Reminder) {
    const reminder = profile?.reminders?.[0];
    return {line: reminder?.text, date: reminder?.remindAt};
  }
  if (orderBy === ClientListSort.Measurement) {
    const measurement = profile?.measurementHistory?.[0];
    return {line: measurement?.note, date: measurement?.createdAt};
  }
  // Reached for the message order, the only one left after the two checks above.
  const latest = latestMesssage?.edges?.[0]?.node;
  // Text and date can come from different messages. If the earliest unread one is from 9:00 and
  // the latest from 11:00, the row shows the text from 11:00 with the time 9:00, which is how long
  // the client has been waiting. With nothing unread, both come from the latest message.
  return {
    line: latest && getMessageLine(latest, profile?.firstName ?? '', t),
    date: (earliestUnreadMessage?.edges?.[0]?.node ?? latest)?.createdAt,
  };
}

const moment: TimestampOptions = {month: 'short'};
/**
 * The undefined hour and minute are deliberate: they keep the time out of check-in and reminder
 * dates.
 */
const day: TimestampOptions = {relativeTodayAndYesterday: 'label', month: 'short', hour: undefined, minute: undefined};

interface DateComponentProps {
  date: string;
  fontWeight: 'regular' | 'semiBold';
  orderBy: ClientListSort;
}

/** Messages show the time, reminders and check-ins only the date. */
function DateComponent({date, fontWeight, orderBy}: DateComponentProps) {
  const {formatTimestamp} = useFormatTimestamp(orderBy === ClientListSort.Message ? moment : day);
  return <Caption text={formatTimestamp(date)} fontWeight={fontWeight} numberOfLines={1} />;
}

/**
 * The small size comes before the spread, so a caller can still override it.
 */
const Badge = (chip: ComponentProps<typeof Chip>) => <Chip size="small" {...chip} />;

function Badges({client}: {client: ListedClient}) {
  const {t} = useMessengerTranslation();
  // Two of these can share the label "Followup", one for each plan, so the badges are keyed by
  // index rather than by label.
  const statuses = useStatusBadges(client);
  const {hasUnreadMeasurement, hasDueReminder, profile} = client;
  const tags = profile?.tags ?? [];
  const unread = profile?.unreadMessageCount ?? 0;
  // An empty View would still add its top padding of 4 and the column's gap of 2, making rows
  // without badges taller. One tag is enough to render the row.
  if (!unread && !hasUnreadMeasurement && !hasDueReminder && statuses.length + tags.length === 0) return null;
  // Comparing `unread > 0` yields a boolean. With `unread &&`, a count of 0 would be rendered as
  // bare text, which React Native doesn't allow in a View.
  return (
    <View style={styles.badges}>
      {unread > 0 && <ChatIcon count={unread} />}
      {hasUnreadMeasurement && (
        <View role="img" aria-label={t('client_list.measurements_tab_tooltip')}>
          <CheckInIcon size={20} color={Colors.primary} />
        </View>
      )}
      {hasDueReminder && (
        <View role="img" aria-label={t('reminders.title')}>
          <BellIcon size={20} color={Colors.Icon.activeAlert} />
        </View>
      )}
      {statuses.map(({label, color, contentColor, icon}, index) => (
        <Badge key={index} label={label} color={color} contentColor={contentColor} icon={icon} />
      ))}
      {tags.map(({id, shortName, color}) => (
        <Badge key={id} variant="outlined" label={shortName ?? ''} colorDot={color ?? undefined} />
      ))}
    </View>
  );
}

/**
 * On the web, `minWidth: 0` lets the text column shrink below the width of its content, so that
 * long lines are cut off instead of widening the row.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    gap: 12,
    paddingHorizontal: 16,
    paddingVertical: 12,
    backgroundColor: Palette.white,
    borderBottomWidth: 1,
    borderColor: Colors.Misc.divider,
  },
  active: {backgroundColor: Colors.Message.bgUser},
  pressed: {opacity: 0.5},
  texts: {flex: 1, minWidth: 0, justifyContent: 'center', gap: 2},
  // Moves the date to the next line if the name is long.
  firstLine: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    columnGap: 8,
  },
  name: {flexShrink: 1},
  badges: {flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 6, paddingTop: 4},
});
