/*
 * Registers a handler that logs in as the development account of the other role.
 */
import {useEffect} from 'react';

import {devMenuHandlers} from '@/core/devMenuHandlers';
import {useUser} from '@/core/login/UserContext';

import {useLoginWithEmailAndPassword} from '../login/useLoginWithEmailAndPassword';
import {developmentAccounts} from './developmentAccounts';

/** Adds a developer menu item that switches between the client and coach accounts. */
export function useRegisterAuthDevHandler() {
  const {isClient} = useUser();
  const {loginWithEmailAndPassword} = useLoginWithEmailAndPassword();
  useEffect(() => {
    if (!developmentAccounts) return;
    const {client, coach} = developmentAccounts;
    // A client is switched to the coach account, anyone else to the client account. The effect
    // runs again when the role changes, so that the next switch goes back.
    devMenuHandlers.toggleCoachClient = () => void loginWithEmailAndPassword(isClient ? coach : client);
  }, [isClient, loginWithEmailAndPassword]);
}
