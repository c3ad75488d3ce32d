/*
 * Gives the browser the same casting exports with fixed answers: no state, no client and no
 * button.
 */
import type {Casting, CastSession, NativeCastButtonProps} from './casting.types';

// Only supported on phones.
export const casting: Casting = {
  getState: async () => null,
  onStateChange: () => () => undefined,
  showDialog: async () => undefined,
  showControls: async () => undefined,
};

/**
 * A single shared object, so effects that depend on the session don't run again after each render.
 */
const session: CastSession = {client: null};
export const useCastSession = () => session;

export const useIsOnLocalNetwork = () => false;

export const NativeCastButton = (_props: NativeCastButtonProps) => null;
