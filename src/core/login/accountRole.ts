/*
 * Reduces the server's account roles to the app's two: the listed ones become 'Coach', all others
 * 'Client'.
 */
import {AccountRole} from '@/api/schemaTypes.generated';

import type {UserRole} from './UserContext';

const COACH_ROLES: AccountRole[] = [
  AccountRole.Coach,
  AccountRole.CoachAssistant,
  AccountRole.CoachOwner,
  AccountRole.OffshoreCoachOwner,
];

export const getRoleFromAccountRole = (role: AccountRole): UserRole =>
  COACH_ROLES.includes(role) ? 'Coach' : 'Client';
