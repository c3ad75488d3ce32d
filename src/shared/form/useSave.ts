import {type DocumentNode, ServerError} from '@apollo/client';
import {useApolloClient} from '@apollo/client/react';
import {useIsFocused, useNavigation} from '@react-navigation/native';
import {useEffect, useRef, useState} from 'react';

import {refetchShown} from '@/core/graphql/refetchShown';
import {useMobileTranslation} from '@/i18n';
import {crashReports} from '@/platform/crashReports';
import {Toast} from '@/ui';

interface SaveOptions {
  /** The place in the code, for the report of a failure. */
  module: string;
  /** More about it for the report. */
  tags?: Record<string, string>;
  /** What the user reads when it fails; "An error occurred" where not given. */
  failureTitle?: string;
  /** The queries whose answers the save changes. Open screens ask them again, also when the save's own answer is lost. */
  changes?: readonly DocumentNode[];
}

interface SaveSteps {
  /**
   * For a create: looks on the server for what is being saved. Asked when an answer was lost, and before the next try after
   * that, so that nothing is stored twice.
   */
  hasArrived?: () => Promise<boolean>;
  /** Runs once the data is saved, before the screen closes. */
  onSaved?: () => void;
  /** Offered beside the failure, for as long as the screen is there. */
  onTryAgain?: () => void;
}

/** The request failed on its way, or the server while it worked on it: nobody knows if it arrived. */
const isAnswerLost = (error: unknown) => error instanceof TypeError || ServerError.is(error);

/**
 * `save(send)` sends what the user entered: one press, one write, however often the button or the keyboard's Enter is
 * pressed. It tells and reports a failure, and gives whether the data is saved.
 */
export function useSave({module, tags, failureTitle, changes = []}: SaveOptions) {
  const client = useApolloClient();
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  // A press may come before the last one has been drawn: the lock can't be a state.
  const isUnderWay = useRef(false);
  const wasAnswerLost = useRef(false);
  const failureToast = useRef<{id: string; isOffer: boolean} | null>(null);
  const [isSaving, setIsSaving] = useState(false);
  useEffect(
    () => () => {
      if (failureToast.current?.isOffer) Toast.hide(failureToast.current.id);
    },
    [],
  );

  const sendOnce = async (send: () => Promise<unknown>, hasArrived: () => Promise<boolean>) => {
    if (wasAnswerLost.current && (await hasArrived())) return;
    try {
      await send();
    } catch (error) {
      wasAnswerLost.current = isAnswerLost(error);
      if (!wasAnswerLost.current || !(await hasArrived().catch(() => false))) throw error;
    }
  };

  const showFailure = (onTryAgain?: () => void) => {
    const press = ({hide}: {hide: () => void}) => {
      hide();
      onTryAgain?.();
    };
    const id = Toast.show({
      status: 'error',
      title: failureTitle ?? t('error_occured'),
      actionButton: onTryAgain && {label: t('try_again'), onPress: press},
    });
    failureToast.current = {id, isOffer: Boolean(onTryAgain)};
  };

  const save = async (
    send: () => Promise<unknown>,
    {hasArrived = async () => false, onSaved, onTryAgain}: SaveSteps = {},
  ) => {
    if (isUnderWay.current) return false;
    isUnderWay.current = true;
    setIsSaving(true);
    // What it said is out of date as soon as the user tries again.
    if (failureToast.current) Toast.hide(failureToast.current.id);
    try {
      await sendOnce(send, hasArrived);
      wasAnswerLost.current = false;
      onSaved?.();
      return true;
    } catch (error) {
      crashReports.captureException(error, {tags: {...tags, module}});
      showFailure(onTryAgain);
      return false;
    } finally {
      if (changes.length > 0) void refetchShown(client, changes);
      isUnderWay.current = false;
      setIsSaving(false);
    }
  };
  return {isSaving, save};
}

/**
 * `useSave` for a screen that has done its work once the data is saved: it closes then, or, if another screen lies over it,
 * when it comes to the front again. Until it has gone it saves nothing more. When the save fails it stays, with what was typed.
 */
export function useSaveAndClose(options: SaveOptions) {
  const navigation = useNavigation();
  const isFocused = useIsFocused();
  const {isSaving, save} = useSave(options);
  const isDone = useRef(false);
  const [isSaved, setIsSaved] = useState(false);

  useEffect(() => {
    if (isSaved && isFocused) navigation.goBack();
  }, [isSaved, isFocused, navigation]);

  const saveAndClose = async (send: () => Promise<unknown>, steps?: SaveSteps) => {
    if (isDone.current) return;
    isDone.current = await save(send, steps);
    if (isDone.current) setIsSaved(true);
  };

  /** `isSaved` lifts the guard of a screen that asks before it is left: `usePreventRemove(isChanged && !isSaved, …)`. */
  return {isSaving: isSaving || isSaved, isSaved, saveAndClose};
}
