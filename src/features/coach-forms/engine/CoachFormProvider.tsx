/*
 * Turns a coach's sections into a running form and shares it through context. Unsupported blocks
 * are taken out first, then a saved draft is looked up, and a skeleton shows until that lookup is
 * done. Only then does the inner component mount, seed its state from the draft and connect
 * stepper, answers, pictures, autosave, completion and submission. These hooks build on each
 * other's results, so their order matters.
 */
import {useNavigation} from '@react-navigation/native';
import {type ReactNode, useCallback, useEffect, useMemo, useRef, useState} from 'react';

import {useLatestCallback} from '@/core/react/useLatestCallback';
import {crashReports} from '@/platform/crashReports';
import type {PickedMedia} from '@/shared/media';

import {CoachFormContext, type RunningCoachForm} from '../model/CoachFormContext';
import type {FormAnswers, FormSection} from '../model/form.types';

import {isSupportedBlock} from './blockComponentMaps';
import {CoachFormSkeleton} from './CoachFormSkeleton';
import {withChildBlocks} from './formProgress';
import {useCoachFormSubmission} from './submission/useCoachFormSubmission';
import type {UnfinishedForm} from './unfinishedForms';
import {useCoachFormStepper} from './useCoachFormStepper';
import {useFormAutosave, useUnfinishedForm} from './useFormAutosave';

type FormOptions = Pick<
  RunningCoachForm,
  'formVersion' | 'profile' | 'formType' | 'responseId' | 'redirectToAfterCheckIn' | 'onComplete' | 'metadata'
>;

interface CoachFormProviderProps extends FormOptions {
  sections: readonly FormSection[];
  relatedFormVersions?: RunningCoachForm['relatedFormVersions'];
  /** Only read on mount. */
  initialFormData?: FormAnswers;
  children: ReactNode;
}

/** Provides the steps, answers and submission of a coach's form. Restores an unfinished form after a restart. */
export function CoachFormProvider({sections, ...props}: CoachFormProviderProps) {
  const {formVersion, responseId} = props;
  // Without a response id the second part is empty, so `f1` gives `f1` and a trailing space.
  // Drafts with and without a response id thus stay apart.
  const id = [formVersion.id, responseId].join(' ');
  const supported = useSupportedSections(sections);
  const unfinished = useUnfinishedForm({id, formVersion, sections: supported});
  // The states of the running form are seeded once, on mount, so mounting it before the draft is
  // read would lose the draft.
  if (!unfinished.isReady) return <CoachFormSkeleton />;
  return <RunningForm {...props} id={id} sections={supported} unfinished={unfinished.form} />;
}

interface RunningFormProps extends CoachFormProviderProps {
  id: string;
  unfinished?: UnfinishedForm;
}

function RunningForm({
  id,
  unfinished,
  sections,
  relatedFormVersions = {},
  initialFormData,
  onComplete,
  children,
  ...options
}: RunningFormProps) {
  const [startAt] = useState(() => unfinished?.startAt ?? Date.now());
  const [storedAnswers] = useState(initialFormData ?? {});
  // Draft answers win question by question: stored answers to `a` and `b` with a draft answer to
  // `b` keep the stored `a` and take the draft's `b`.
  const formData = useCoachFormData(unfinished ? {...storedAnswers, ...unfinished.answers} : storedAnswers);
  const stepper = useCoachFormStepper({sections, formData: formData.formData, firstStep: unfinished?.step});
  const progressPicturesData = useCoachFormProgressPicturesData(unfinished?.pictures);
  const autosave = useFormAutosave({id, unfinished, storedAnswers, startAt, stepper, formData, progressPicturesData});
  const complete = useCompletion(stepper.completed, onComplete);
  const running = {startAt, stepper, formData, progressPicturesData, autosave};
  const form = {...options, ...running, relatedFormVersions, onComplete: complete};
  const submitForm = useCoachFormSubmission(form, storedAnswers);
  return <CoachFormContext value={{...form, submitForm}}>{children}</CoachFormContext>;
}

/** Removes blocks that this version can't display, and sections that become empty. */
function useSupportedSections(sections: readonly FormSection[]) {
  // An unsupported parent takes its child blocks with it, because the filter runs before the
  // children are looked at.
  const supported = useMemo(
    () =>
      sections
        .map(section => ({
          ...section,
          blocks: (section.blocks ?? [])
            .filter(isSupportedBlock)
            .map(block => ({...block, childBlocks: block.childBlocks?.filter(isSupportedBlock)})),
        }))
        .filter(({blocks}) => blocks.length > 0),
    [sections],
  );
  // Looks at the original sections, because the supported ones no longer contain what has to be
  // reported.
  useEffect(() => {
    for (const {type} of sections.flatMap(({blocks}) => withChildBlocks(blocks)).filter(one => !isSupportedBlock(one)))
      crashReports.captureException(new Error(`Unsupported form block type: ${type}`));
  }, [sections]);
  return supported;
}

function useCoachFormData(initialFormData: FormAnswers) {
  const [formData, setFormData] = useState(initialFormData);
  // Updates from the current state, so two answers set before the next render are both kept.
  const setQuestionFormData = useCallback(
    (questionId: string, answer: string[]) => setFormData(current => ({...current, [questionId]: answer})),
    [],
  );
  return {formData, setFormData, setQuestionFormData};
}

function useCoachFormProgressPicturesData(pictures: Record<string, PickedMedia> = {}) {
  const [data, setData] = useState(pictures);
  const setProgressPicture = useCallback(
    (questionId: string, picture: PickedMedia) => setData(current => ({...current, [questionId]: picture})),
    [],
  );
  return {data, setProgressPicture};
}

/** Returns a callback for the "Close" button. Going back from the completed form calls it too, but never twice. */
function useCompletion(isCompleted: boolean, onComplete: (() => void) | undefined) {
  const navigation = useNavigation();
  const isCalled = useRef(false);
  const complete = useLatestCallback(() => {
    if (!isCompleted || isCalled.current) return;
    // Set before the call, because `onComplete` may close the screen, which fires `beforeRemove`
    // and leads back here.
    isCalled.current = true;
    onComplete?.();
  });
  // `addListener` returns its unsubscribe function, which the effect hands back as cleanup.
  useEffect(() => navigation.addListener('beforeRemove', () => complete()), [navigation, complete]);
  // Stays undefined if the caller passed no callback, so users of the context can tell the
  // difference.
  return onComplete && complete;
}
