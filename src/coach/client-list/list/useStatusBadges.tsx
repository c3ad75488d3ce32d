/*
 * Works out which status badges a client gets, with their translated labels, colors and icons. The
 * coaching state comes from getClientState and the current time, the rest from flags on the
 * client. All candidates are listed in display order and then filtered by `show`.
 */
import type {ReactNode} from 'react';
import {View} from 'react-native';

import {useNow} from '@/core/react/today';
import {useMessengerTranslation} from '@/i18n';
import {Colors, Palette} from '@/ui/messenger';

import type {ListedClient} from './ClientListItem';
import {getClientState} from './getClientState';
import {MealplanIcon, WorkoutDumbbell} from './icons';

interface StatusBadge {
  show: boolean;
  label: string;
  color: string;
  /** Set where white text would be unreadable. */
  contentColor?: string;
  icon?: ReactNode;
}

// Without the margin, badges with an icon would be taller than the others.
const toBadgeIcon = (Icon: typeof MealplanIcon) => (
  <View style={{marginVertical: -2}}>
    <Icon size={20} color={Palette.white} />
  </View>
);
/**
 * Created once and shared by all rows. The icon is 20 high, and the margins of -2 above and below
 * leave 16 for the layout.
 */
const mealPlan = toBadgeIcon(MealplanIcon);
const workoutPlan = toBadgeIcon(WorkoutDumbbell);

export function useStatusBadges(client: ListedClient): StatusBadge[] {
  const {t} = useMessengerTranslation({keyPrefix: 'conversation.status'});
  const {notSetup, pending, folllowUp} = Colors.Status;
  const {isSetup, isPending, followUpTypes} = client;
  const state = getClientState(client, useNow());
  const contentColor = Palette.blackText;
  // The first three exclude each other, and an active client who is set up gets none of them. A
  // client can therefore have at most four badges: one for the state, one for pending and one for
  // each plan. A missing isSetup counts as not set up.
  const badges: StatusBadge[] = [
    {show: state === 'WillStart', label: t('Starting'), color: notSetup, contentColor},
    {show: state === 'Active' && !isSetup, label: t('Not setup'), color: notSetup, contentColor},
    {show: state === 'Inactive', label: t('Inactive'), color: notSetup, contentColor},
    {show: Boolean(isPending), label: t('Pending'), color: pending, contentColor},
    {show: Boolean(followUpTypes?.mealPlanReview), label: t('Followup'), color: folllowUp, icon: mealPlan},
    {show: Boolean(followUpTypes?.workoutPlanReview), label: t('Followup'), color: folllowUp, icon: workoutPlan},
  ];
  return badges.filter(({show}) => show);
}
