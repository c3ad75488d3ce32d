/*
 * Draws the controls above the client list: a row of tabs that choose the sort order, a checkbox
 * that narrows the list to clients who need attention, and a toggle for the sort direction. The
 * parts don't pass props to each other but share the atoms of listState, so a tap in one redraws
 * the others that read the same atom. ORDERS ties each sort order to its icon, labels and filter,
 * and getFilter decides whether a tap applies that filter or clears it.
 */
import {useAtom, useAtomValue} from 'jotai';
import type {ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';

import {ClientListFilter} from '@/api/schemaTypes.generated';
import {formatLocaleNumber, useMessengerTranslation} from '@/i18n';
import {Badge, Checkbox, XStack} from '@/ui';
import {activateOnSpace, useArrowKeys} from '@/ui/controls/keyboard';
import {BellIcon} from '@/ui/icons/Bell.icon';
import {ChatIcon} from '@/ui/icons/Chat.icon';
import {CheckInIcon} from '@/ui/icons/CheckIn.icon';
import {createIcon, outlined} from '@/ui/icons/createIcon';
import {B1, Colors, MessengerIconButton, Palette} from '@/ui/messenger';

import {ClientListSort, orderByAtom, orderRecentFirstAtom, tabsFilterAtom} from '../listState';
import {useTabTotals} from './useTabTotals';

/**
 * Shared by the three tab icons, so that the tabs keep equal heights.
 */
const ICON = 24;

/** The tab of each sort order, and the filter that the checkbox below applies. */
const ORDERS = {
  [ClientListSort.Message]: {
    label: 'messages_tab_tooltip',
    icon: (color: string) => <ChatIcon variant="filled" size={ICON} color={color} />,
    filter: ClientListFilter.UnreadMessage,
    filterLabel: 'only_unread',
  },
  [ClientListSort.Measurement]: {
    label: 'checkins_tab_tooltip',
    icon: (color: string) => <CheckInIcon size={ICON} color={color} />,
    filter: ClientListFilter.NewMeasurement,
    filterLabel: 'only_unseen',
  },
  [ClientListSort.Reminder]: {
    label: 'reminders_tab_tooltip',
    icon: (color: string) => <BellIcon size={ICON} color={color} />,
    filter: ClientListFilter.DueReminder,
    filterLabel: 'only_due',
  },
} as const;

/** Returns the filter of the sort order, or null if it is already active. */
const getFilter = (current: ClientListFilter | null, orderBy: ClientListSort) =>
  current === ORDERS[orderBy].filter ? null : ORDERS[orderBy].filter;

/**
 * The tabs come first because the checkbox below them changes its meaning with the selected tab.
 */
export const ClientListTabs = () => (
  <>
    <OrderTabs />
    <XStack ai="center" jc="space-between" gap="$8" pl="$16" pr="$12" minHeight={48} style={styles.line}>
      <FilterCheckbox />
      <DirectionToggle />
    </XStack>
  </>
);

/**
 * Builds one tab for each ClientListSort value, in the order of the enum. A new sort order
 * therefore needs an entry in ORDERS and a total in useTabTotals.
 */
function OrderTabs() {
  const {t} = useMessengerTranslation({keyPrefix: 'client_list'});
  // Moving with the arrow keys must not press a tab, since a press has side effects.
  const arrowKeys = useArrowKeys('tab', {onlyFocus: true}); // tapping the selected tab clears its filter
  const totals = useTabTotals();
  const [orderBy, setOrderBy] = useAtom(orderByAtom);
  // Holds null while the checkbox is off. Otherwise it is expected to be the filter of the current
  // sort order, which is why both are changed together below.
  const [tabsFilter, setTabsFilter] = useAtom(tabsFilterAtom);
  /** Switching tabs keeps the filter on. Tapping the selected tab clears it. */
  const selectOrder = (order: ClientListSort) => {
    // Tapping the selected tab sets the same order again, which changes nothing by itself. What
    // matters then is the filter on the next line.
    setOrderBy(order);
    // With UnreadMessage on, a tap on the Measurement tab gives NewMeasurement, while a tap on the
    // Message tab gives null. With no filter on, the condition keeps a plain change of tabs from
    // switching one on.
    if (tabsFilter) setTabsFilter(getFilter(tabsFilter, order));
  };
  return (
    <XStack {...arrowKeys} role="tablist" style={styles.line}>
      {Object.values(ClientListSort).map(order => (
        <FilterButton
          key={order}
          icon={ORDERS[order].icon}
          label={t(ORDERS[order].label)}
          toggled={orderBy === order}
          unreadCount={totals[order]}
          onPress={() => selectOrder(order)}
        />
      ))}
    </XStack>
  );
}

interface FilterButtonProps {
  /**
   * Takes the colour as an argument, because the button picks it from its toggled state.
   */
  icon: (color: string) => ReactNode;
  label: string;
  toggled: boolean;
  /** Clients with something unread, unseen or due. */
  unreadCount: number | null | undefined;
  onPress: () => void;
}

function FilterButton({icon, label, toggled, onPress, unreadCount}: FilterButtonProps) {
  // Totals that are loading, failed or missing count as 0, which hides the badge and leaves the
  // number out of the spoken label. With 3 clients waiting, the label becomes the tab's name
  // followed by ": 3".
  const count = unreadCount ?? 0;
  return (
    <MessengerIconButton
      {...activateOnSpace}
      role="tab"
      aria-selected={toggled}
      aria-label={count > 0 ? `${label}: ${formatLocaleNumber(count)}` : label}
      icon={() => icon(toggled ? Colors.Button.toggled : Colors.Button.disabled)}
      onPress={onPress}
      style={[styles.tab, toggled && styles.toggledTab]}
    >
      {count > 0 && <Badge value={formatLocaleNumber(count)} size="medium" colorVariant="error" />}
    </MessengerIconButton>
  );
}

/**
 * Makes the whole row tappable, text included. The row itself is kept out of the tab order and the
 * accessibility tree, so that keyboards and screen readers find one control, the checkbox.
 */
function FilterCheckbox() {
  const {t} = useMessengerTranslation({keyPrefix: 'client_list'});
  const orderBy = useAtomValue(orderByAtom);
  const [tabsFilter, setTabsFilter] = useAtom(tabsFilterAtom);
  // Follows the sort order, so the same checkbox reads as unread, unseen or due.
  const label = t(ORDERS[orderBy].filterLabel);
  // Turns the current order's filter on, or off if it is the active one. On the Reminder tab, null
  // becomes DueReminder, and the next tap makes it null again.
  const toggle = () => setTabsFilter(getFilter(tabsFilter, orderBy));
  return (
    <XStack accessible={false} tabIndex={-1} fs={1} ai="center" gap="$8" py="$12" onPress={toggle}>
      {/* A separate checkbox for each sort order, because it is a different filter. */}
      <Checkbox
        key={orderBy}
        checkState={Boolean(tabsFilter)}
        colorVariant="black"
        accessibilityLabel={label}
        onChange={toggle}
      />
      <B1 text={label} style={styles.label} />
    </XStack>
  );
}

/**
 * The two arrows mirror each other in a 24-unit box: the shaft of this one runs from y 5 to 19
 * with its head at 19, and the other runs from 19 to 5 with its head at 5. Change them together.
 */
const Down = createIcon(24, outlined('M12 5v14M7 14l5 5l5-5', 2.5));
const Up = createIcon(24, outlined('M12 19v-14M7 10l5-5l5 5', 2.5));

function DirectionToggle() {
  const {t} = useMessengerTranslation({keyPrefix: 'client_list'});
  const [recentFirst, setRecentFirst] = useAtom(orderRecentFirstAtom);
  // Colours for the down and up arrows, in that order. With the recent first, the down arrow is
  // highlighted and the up arrow is grey. Otherwise they swap.
  const [first, second] = recentFirst ? [Colors.primary, Palette.greyIcons] : [Palette.greyIcons, Colors.primary];
  return (
    <MessengerIconButton
      {...activateOnSpace}
      role="switch"
      aria-checked={recentFirst}
      aria-label={t('most_pressing_first')}
      icon={() => (
        <XStack>
          <Down size={18} color={first} />
          <View style={styles.secondArrow}>
            <Up size={18} color={second} />
          </View>
        </XStack>
      )}
      onPress={() => setRecentFirst(!recentFirst)}
    />
  );
}

/**
 * Each tab has a transparent bottom border of the same width as the selected one, so selecting a
 * tab recolours the line without shifting the layout. The negative margin pulls the two arrows
 * closer, as their boxes have empty space at the sides.
 */
const styles = StyleSheet.create({
  line: {borderBottomWidth: 1, borderColor: Colors.Input.borderGrey},
  tab: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    borderRadius: 0,
    borderBottomWidth: 2,
    borderBottomColor: 'transparent',
  },
  toggledTab: {borderBottomColor: Colors.primary},
  label: {flexShrink: 1},
  secondArrow: {marginLeft: -6},
});
