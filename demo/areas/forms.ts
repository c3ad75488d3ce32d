/*
 * Builds the coach forms from compact plans, makes up past check-in answers, and serves the
 * queries and mutations about forms, surveys and onboarding. Plans are tuples that createForm
 * expands into the nested form shape, and answers refer to the question ids made there. A
 * submission goes through readAnswers, which checks it, and submit, which puts it at the front of
 * the client's responses. A check-in also turns its number and picture answers into a measurement
 * tied to the response id, so editing and deleting have to touch both records.
 */
import {asCoach, clientById, find, ofClient, ownClient, refuse, remove} from '../access';
import type {DemoContext} from '../context';
import {idOf, newId, vary} from '../ids';
import {daysAgo, newestFirst, now} from '../moments';
import {picture} from '../pictures';
import type {
  CoachForm,
  CoachFormAnswer,
  CoachFormAnswersInput,
  CoachFormBlock,
  CoachFormQuestion,
  CoachFormSectionType,
  CoachFormType,
  FormBlockType,
  FormQuestionType,
  MetricType,
  OnboardingTask,
  OnboardingTaskType,
  Resolvers,
} from '../resolverTypes.generated';
import type {Client, DemoStore} from '../store';

import {type MeasuredMetrics, recordMeasurement} from './body';

/**
 * A question can have several entries in answers, one per chosen value, so don't treat the
 * question id as unique in that list.
 */
export interface FormResponse {
  id: string;
  formId: string;
  /**
   * Compared as text in checkInResponse and hasCheckInReminder, so the values need one sortable
   * format.
   */
  submittedAt: string;
  answers: CoachFormAnswer[];
}

export interface FormRecords {
  /** Newest first */
  responses: FormResponse[];
  onboardingTasks: OnboardingTask[];
  isOnboardingWidgetHidden: boolean;
  requiredOnboarding: boolean;
  healthAssessmentRequired: boolean;
  surveyFormId: string | null;
}

interface PlannedQuestion {
  type: FormQuestionType;
  label?: string;
  placeholder?: string;
  /**
   * Falls back to 'custom' in createForm. metricsOf, snapshotOf and sampleAnswer go by this value,
   * not by the label.
   */
  metric?: MetricType;
  options?: (string | {label: string; description: string})[];
  maxLength?: number;
}

/**
 * The fourth element can be left out; createForm then sets no description and treats the block as
 * optional. With a null title, error messages use the block type instead.
 */
type PlannedBlock = [
  type: FormBlockType,
  title: string | null,
  questions: PlannedQuestion[],
  details?: {description?: string; required?: boolean},
];

const number = (metric: MetricType, label?: string): PlannedQuestion => ({type: 'number', metric, label});
const choice = (options: PlannedQuestion['options'], rest: Partial<PlannedQuestion> = {}): PlannedQuestion => ({
  type: 'select',
  options,
  ...rest,
});
const text = (placeholder: string, maxLength = 1000): PlannedQuestion => ({
  type: 'multiLineText',
  placeholder,
  maxLength,
});
/**
 * The scale ends at 10 whatever the start: scale(0, …) gives 11 entries labelled 0 to 10, and a
 * start of 1 would give 10 entries. The two ends carry the given descriptions, the rest an empty
 * one.
 */
const scale = (lowest: number, worst: string, best: string) =>
  Array.from({length: 11 - lowest}, (_, index) => ({
    label: String(lowest + index),
    description: index === 0 ? worst : index === 10 - lowest ? best : '',
  }));
/**
 * Runs from low to high. sampleAnswer picks from the upper half, so reordering the labels changes
 * how well the made-up clients seem to do.
 */
const often = ['Never', 'Once a week', 'Several times a week', 'Every day'];
const agree = ['At no time', 'Some of the time', 'More than half of the time', 'Most of the time', 'All of the time'];

/**
 * Expands a plan into a published form with one version and one section. Ids are derived from the
 * form name plus block, question and option positions, so renaming a form or moving a block
 * changes their seeds, and answers holding the old ids may no longer match.
 */
function createForm(
  name: string,
  type: CoachFormType,
  sectionType: CoachFormSectionType,
  blocks: PlannedBlock[],
): CoachForm {
  return {
    id: idOf(`form ${name}`),
    type,
    title: name,
    locale: 'en-US',
    publishedAt: daysAgo(60),
    formVersion: {
      id: idOf(`form version ${name}`),
      sections: [
        {
          id: idOf(`section ${name}`),
          type: sectionType,
          blocks: blocks.map(
            ([blockType, title, questions, {description, required = false} = {}], order): CoachFormBlock => {
              // Position is part of the key because titles can be null and block types can repeat,
              // as in HEALTH. The second check-in block gets "Weekly check-in 1".
              const key = `${name} ${order}`;
              return {
                id: idOf(`block ${key}`),
                type: blockType,
                title,
                description: description ?? null,
                label: title,
                order,
                required,
                childBlocks: [],
                questions: questions.map(
                  ({type: questionType, label, placeholder, metric, options, maxLength}, index): CoachFormQuestion => {
                    const id = idOf(`question ${key} ${index}`);
                    return {
                      id,
                      type: questionType,
                      label: label ?? null,
                      placeholder: placeholder ?? null,
                      isActive: true,
                      metricType: metric ?? 'custom',
                      data: [
                        ...(options
                          ? [
                              {
                                id: idOf(`options ${key} ${index}`),
                                type: 'options' as const,
                                coachFormQuestionId: id,
                                value: options.map((option, position) => ({
                                  id: idOf(`option ${key} ${index} ${position}`),
                                  ...(typeof option === 'string' ? {label: option} : option),
                                })),
                              },
                            ]
                          : []),
                        ...(maxLength
                          ? [
                              {
                                id: idOf(`length ${key} ${index}`),
                                type: 'maxLength' as const,
                                coachFormQuestionId: id,
                                value: maxLength,
                              },
                            ]
                          : []),
                      ],
                    };
                  },
                ),
              };
            },
          ),
        },
      ],
    },
  };
}

/**
 * The side names become frontSnapshot, sideSnapshot and backSnapshot, the metrics snapshotOf
 * searches for. The number questions feed metricsOf. Training effort is the one required block.
 */
const CHECK_IN: PlannedBlock[] = [
  [
    'text',
    'Hi {{firstName}}, how was your week?',
    [],
    {description: 'Take five minutes. Your answers shape next week’s plan.'},
  ],
  [
    'bodyMeasurement',
    'Your weight',
    [number('weight', 'Weight'), number('fatPercent', 'Fat percentage')],
    {description: 'In the morning, before breakfast.', required: false},
  ],
  [
    'circumference',
    'Your measurements',
    [number('waistCircumference', 'Waist'), number('hipCircumference', 'Hip'), number('thighCircumference', 'Thigh')],
  ],
  [
    'progressPictures',
    'Progress pictures',
    (['front', 'side', 'back'] as const).map(side => ({type: 'media', label: side, metric: `${side}Snapshot`})),
    {description: 'Same place, same light.'},
  ],
  ['rating', 'How hard was the training?', [{type: 'intensity'}], {required: true}],
  ['rating', 'How much did you enjoy it?', [{type: 'smiley'}]],
  ['sleepDuration', 'How long did you sleep on average?', [number('duration', 'Sleep duration')]],
  [
    'sleepQuality',
    'How well did you sleep?',
    [choice(scale(0, 'Very badly', 'Like a stone'), {metric: 'sleepQuality'})],
  ],
  ['select', 'How often did you follow the meal plan?', [choice(often)]],
  ['multiLineText', 'Anything your coach should know?', [text('Wins, worries, plans for next week …')]],
];

/**
 * Spreading choice or text first and writing type or metric after it lets the later value win;
 * that is how 'select' becomes 'multiSelect'. Titles are null here, so a missing answer in the
 * first block is reported as "physiology".
 */
const ONBOARDING: PlannedBlock[] = [
  [
    'physiology',
    null,
    [number('height', 'Height'), number('weight', 'Weight'), {type: 'select', metric: 'sex'}],
    {required: true},
  ],
  [
    'activityLevel',
    null,
    [
      choice(['Mostly sitting', 'A walk now and then', 'Active several times a week', 'Active every day'], {
        metric: 'activityLevel',
      }),
    ],
    {required: true},
  ],
  [
    'activityLevelWork',
    null,
    [choice(['Sitting', 'Standing and walking', 'Heavy work'], {metric: 'activityLevelWork'})],
  ],
  [
    'trainingExperience',
    null,
    [
      choice(['I am new to it', 'Less than a year', 'One to three years', 'More than three years'], {
        metric: 'trainingExperience',
      }),
    ],
  ],
  [
    'trainingLocation',
    null,
    [{...choice(['Gym', 'At home', 'Outdoors'], {metric: 'trainingLocation'}), type: 'multiSelect'}],
  ],
  [
    'trainingSchedule',
    null,
    [
      {
        ...choice(['Monday', 'Tuesday', 'Wednesday', 'Thursday', 'Friday', 'Saturday', 'Sunday'], {
          metric: 'trainingSchedule',
        }),
        type: 'multiSelect',
      },
    ],
  ],
  [
    'dietaryPreferences',
    null,
    [
      {
        ...choice(['Everything', 'Vegetarian', 'Vegan', 'Fish, no meat'], {metric: 'dietaryPreferences'}),
        type: 'multiSelect',
      },
    ],
  ],
  [
    'allergies',
    null,
    [{...choice(['Nuts', 'Lactose', 'Gluten', 'Shellfish'], {metric: 'allergies'}), type: 'multiSelect'}],
  ],
  [
    'injuries',
    null,
    [
      {...choice(['Knee', 'Shoulder', 'Lower back', 'Neck'], {metric: 'injuries'}), type: 'multiSelect'},
      {type: 'multiLineText', metric: 'injuriesInfo', placeholder: 'Tell more about it'},
    ],
  ],
  ['goodHabits', null, [{...text('Sleep before eleven …'), metric: 'goodHabits'}]],
  ['badHabits', null, [{...text('Sweets after dinner …'), metric: 'badHabits'}]],
];

const HEALTH: PlannedBlock[] = [
  [
    'healthAssessmentMentalWellbeing',
    'I have felt cheerful and in good spirits',
    [choice(agree, {metric: 'wellbeingFeelingCheerful'})],
    {required: true},
  ],
  [
    'healthAssessmentMentalWellbeing',
    'I woke up feeling fresh and rested',
    [choice(agree, {metric: 'wellbeingFeeLingFresh'})],
    {required: true},
  ],
  [
    'healthAssessmentNutrition',
    'How often do you eat fruit and vegetables?',
    [choice(often, {metric: 'nutritionEatingFruitsAndVegetablesOverPastMonth'})],
    {required: true},
  ],
  [
    'healthAssessmentActivityLevel',
    'How long are you moderately active each week?',
    [
      choice(['Less than 30 minutes', '30 to 90 minutes', '90 to 150 minutes', 'More than 150 minutes'], {
        metric: 'activityLevelModerateActivitiesTimePerWeek',
      }),
    ],
  ],
  ['healthAssessmentHeightWaistRatio', 'Your waist', [number('waistCircumference', 'Waist')]],
];

/**
 * Each call builds new objects from the same id seeds. Each form type appears once, which formOf
 * relies on because it returns the first match.
 */
export const createForms = (): CoachForm[] => [
  createForm('Weekly check-in', 'checkIn', 'checkIn', CHECK_IN),
  createForm('Get to know you', 'onboarding', 'physiology', ONBOARDING),
  createForm('Health assessment', 'healthAssessment', 'healthAssessmentMentalWellbeing', HEALTH),
  createForm('Satisfaction survey', 'nps', 'nps', [
    [
      'nps',
      'How likely are you to recommend your coach to a friend?',
      [choice(scale(0, 'Not at all likely', 'Extremely likely'), {metric: 'nps'})],
      {required: true},
    ],
    ['multiLineText', 'What could be better?', [{...text('Your answer'), metric: 'npsAppImprovements'}]],
  ]),
  createForm('Bootcamp feedback', 'feedbackBootcamp', 'feedbackBootcamp', [
    ['rating', 'How did you like the bootcamp?', [{type: 'stars'}], {required: true}],
    ['multiLineText', 'What would you change?', [text('Your answer', 500)]],
  ]),
];

export const formOf = (store: Pick<DemoStore, 'forms'>, type: CoachFormType) =>
  store.forms.find(form => form.type === type);
/**
 * A missing form, version, section list or block list gives an empty array, so callers can loop
 * without checks.
 */
const blocksOf = (form: CoachForm | undefined) =>
  form?.formVersion?.sections?.flatMap(({blocks}) => blocks ?? []) ?? [];
const questionsOf = (form: CoachForm | undefined) => blocksOf(form).flatMap(({questions}) => questions ?? []);

/**
 * The order of the checks decides where an answer comes from: choices first, then sleep duration,
 * then a measured metric, and the question type last. Undefined means no answer, for instance for
 * a waist question when metrics has no waist value.
 */
function sampleAnswer(
  {type, metricType, data}: CoachFormQuestion,
  client: string,
  week: number,
  metrics: MeasuredMetrics,
) {
  const options = (data?.find(entry => entry.type === 'options')?.value ?? []) as {id: string}[];
  // For 11 options the bounds are 5.5 and 10.99, which round down to 5 and 10; for 4 options they
  // round down to 2 and 3. Subtracting 0.01 keeps the upper bound from reaching the length.
  // Multi-select questions also get just one option.
  if (options.length > 0)
    return options[Math.floor(vary(`${client} ${metricType} ${week}`, options.length / 2, options.length - 0.01))]?.id;
  if (metricType === 'duration') return String(Math.round(vary(`${client} sleep ${week}`, 400, 490)));
  if (metricType && metrics[metricType]) return String(metrics[metricType]);
  if (type === 'intensity' || type === 'smiley') return String(Math.round(vary(`${client} ${type} ${week}`, 3, 5)));
  if (type === 'media') return picture('body', `${client} ${metricType?.replace('Snapshot', '')} ${week}`).id;
  return type === 'multiLineText'
    ? [
        'More energy in the afternoons. Weekend dinners are still hard.',
        'Travelled for work, but did two sessions in the hotel gym.',
        'Slept badly on Tuesday, fine otherwise.',
      ][week % 3]
    : undefined;
}

/** The answers of one weekly check-in. */
export function createResponse(client: string, form: CoachForm, week: number, metrics: MeasuredMetrics): FormResponse {
  // Seeded by client and week without the form, so use one form per client and week or the ids
  // collide.
  const id = idOf(`response ${client} ${week}`);
  // Week 0 lands 2 days ago and week 3 lands 2 + 3 * 7 = 23 days ago.
  return {
    id,
    formId: form.id,
    submittedAt: daysAgo(2 + week * 7, '09:20'),
    answers: questionsOf(form).flatMap(question => {
      const value = sampleAnswer(question, client, week, metrics);
      return value === undefined
        ? []
        : [{id: idOf(`${id} ${question.id}`), value, coachFormQuestionId: question.id, question}];
    }),
  };
}

/**
 * Order matters: createFormRecords marks the first six as done, so goal is the last finished task
 * and weightGoal the first open one.
 */
const TASKS: OnboardingTaskType[] = [
  'planner',
  'checkIn',
  'habit',
  'foodDiary',
  'favoriteMeal',
  'goal',
  'weightGoal',
  'activity',
  'shoppingList',
];

/**
 * Completion dates run from 30 days ago for index 0 to 25 days ago for index 5. The responses
 * array is kept as passed, so it must already be newest first.
 */
export const createFormRecords = (responses: FormResponse[]): FormRecords => ({
  responses,
  onboardingTasks: TASKS.map((task, index) => ({task, completedAt: index < 6 ? daysAgo(30 - index) : null})),
  isOnboardingWidgetHidden: false,
  requiredOnboarding: false,
  healthAssessmentRequired: false,
  surveyFormId: null,
});

function readAnswers({store}: DemoContext, versionId: string, data: CoachFormAnswersInput[]) {
  const form =
    store.forms.find(({formVersion}) => formVersion?.id === versionId) ?? refuse('No such form version', 'NOT_FOUND');
  const questions = questionsOf(form);
  // Each value becomes an answer of its own: two ticked allergies give two answers with the same
  // question id. The lookup uses this form's questions, so an id from another form doesn't match.
  const answers = data.flatMap(({coachFormQuestionId, values}) => {
    const question = find(questions, coachFormQuestionId, 'question');
    return values.map(value => ({id: newId(), value, coachFormQuestionId, question}));
  });
  // One non-empty answer is enough for a required block: in the first onboarding block, height
  // alone satisfies it. An empty string counts as no answer.
  const missing = blocksOf(form).find(
    ({required, questions: asked}) =>
      required && !asked?.some(({id}) => answers.some(answer => answer.coachFormQuestionId === id && answer.value)),
  );
  if (missing) refuse(`An answer is missing: ${missing.title ?? missing.type}`);
  return {form, answers};
}

/**
 * The checks run before anything is stored, so a refused submission leaves the client's responses
 * as they were. The client is returned so that callers can clear the flag that asked for the form.
 */
function submit(context: DemoContext, versionId: string, data: CoachFormAnswersInput[]) {
  const client = ownClient(context);
  const {form, answers} = readAnswers(context, versionId, data);
  const response = {id: newId(), formId: form.id, submittedAt: now(), answers};
  // Goes to the front because checkInResponse takes the first older response as the previous one.
  client.responses.unshift(response);
  return {client, response};
}

/**
 * Filled-in number questions count; a select with a metric, such as sex, is skipped. The text "0"
 * is truthy and stays in as 0. If a metric occurs twice, the later answer wins.
 */
const metricsOf = (answers: CoachFormAnswer[]): MeasuredMetrics =>
  Object.fromEntries(
    answers.flatMap(({value, question}) =>
      question?.metricType && question.type === 'number' && value ? [[question.metricType, Number(value)]] : [],
    ),
  );

/**
 * One picture is enough for a snapshot. Null, when none is found, lets editCheckinResponse fall
 * back on the earlier snapshot.
 */
const snapshotOf = (context: DemoContext, answers: CoachFormAnswer[]) => {
  const file = (metric: MetricType) =>
    context.store.fileById(answers.find(({question}) => question?.metricType === metric)?.value);
  const [front, side, back] = [file('frontSnapshot'), file('sideSnapshot'), file('backSnapshot')];
  return front || side || back ? {id: newId(), takenAt: now(), front, side, back} : null;
};

/**
 * Narrows the search before looking up the id: with a client in the context it covers that
 * client's responses, otherwise those of the clients assigned to this coach.
 */
function findResponse({store, client, coachId}: DemoContext, id: string) {
  const readable = client ? [client] : store.clients.filter(one => one.coachId === coachId);
  return find(
    readable.flatMap(({responses}) => responses),
    id,
    'response',
  );
}

const measurementOf = (client: Client, responseId: string) =>
  client.measurements.find(({coachFormResponseId}) => coachFormResponseId === responseId);

export const forms: Resolvers = {
  Query: {
    fetchCoachForm: (_, {formId}, {store}) => find(store.forms, formId, 'form'),
    fetchCoachFormResponse: (_, {responseId}, context) => findResponse(context, responseId).answers,
    checkInResponse: (_, {id}, context) => {
      const response = findResponse(context, id);
      // Compares by object identity, so findResponse has to hand back the stored object and not a
      // copy.
      const owner = context.store.clients.find(({responses}) => responses.includes(response));
      // Relies on newest-first order: the first older response to the same form is then the
      // closest earlier one.
      const previous = owner?.responses.find(
        other => other.formId === response.formId && other.submittedAt < response.submittedAt,
      );
      const form = find(context.store.forms, response.formId, 'form');
      const answerTo = (questionId: string, answers: CoachFormAnswer[] = []) =>
        answers.filter(answer => answer.coachFormQuestionId === questionId);
      return {
        id,
        coachFormVersionId: form.formVersion?.id,
        submittedAt: response.submittedAt,
        blocks: blocksOf(form).flatMap(formBlock => {
          // Pairs answers by position within a question. With two answers now and one before, the
          // second gets a null previousAnswer; surplus earlier answers are not shown.
          const answers = (formBlock.questions ?? []).flatMap(question =>
            answerTo(question.id, response.answers).map((latestAnswer, index) => ({
              latestAnswer,
              previousAnswer: answerTo(question.id, previous?.answers)[index] ?? null,
            })),
          );
          return answers.length > 0 ? [{formBlock, answers}] : [];
        }),
      };
    },
  },
  CoachForm: {
    formVersion: (form, _, {store}) => find(store.forms, form.id, 'form').formVersion ?? null,
  },
  Coach: {
    hasPublishedOnboardingForm: () => true,
    onboardingForms: (_, __, {store}) => [
      {form: formOf(store, 'onboarding'), coachFormOnboardingData: {clientGoal: 'I want to feel stronger'}},
    ],
    healthAssessmentForms: (_, __, {store}) => [{form: formOf(store, 'healthAssessment')}],
  },
  AccountProfile: {
    survey: (_, __, {client}) =>
      client?.surveyFormId ? {id: idOf(`survey ${client.id}`), formId: client.surveyFormId} : null,
  },
  Profile: {
    hasCheckInReminder: ofClient(
      ({responses}) => !responses.some(({submittedAt}) => submittedAt > daysAgo(6, '00:00')),
    ),
    assignedCheckInForm: ofClient((_, __, {store}) => formOf(store, 'checkIn')),
    healthAssessmentRequired: ofClient(client => client.healthAssessmentRequired),
    requiredOnboarding: ofClient(client => client.requiredOnboarding),
    onboardingForms: ofClient((_, __, {store}) => [
      {form: formOf(store, 'onboarding'), coachFormOnboardingData: {clientGoal: 'I want to feel stronger'}},
    ]),
    onboardingTasks: ofClient(client => (client.isOnboardingWidgetHidden ? [] : client.onboardingTasks)),
    surveyResponse: ofClient(client => ({id: idOf(`nps ${client.id}`), response: {nps: 9}})),
  },
  Mutation: {
    // The response has to exist first, since its id ties the measurement to it for later edits and
    // deletion.
    submitCheckin: (_, {input}, context) => {
      const {client, response} = submit(context, input.coachFormVersionId, input.data);
      recordMeasurement(client, metricsOf(response.answers), {
        coachFormResponseId: response.id,
        bodySnapshot: snapshotOf(context, response.answers),
      });
      return true;
    },
    // Replaces answers per question, and questions the input doesn't mention keep theirs. Sending
    // a new weight leaves the waist alone, and sending a question with no values or an empty one
    // removes its answers.
    editCheckinResponse: (_, {input: {coachFormResponseId, data}}, context) => {
      const client = ownClient(context);
      const response = find(client.responses, coachFormResponseId, 'response');
      const form = find(context.store.forms, response.formId, 'form');
      const changed = new Set(data.map(({coachFormQuestionId}) => coachFormQuestionId));
      const untouched = response.answers.filter(answer => !changed.has(answer.coachFormQuestionId ?? ''));
      const answers = data.flatMap(({coachFormQuestionId, values}) =>
        values.filter(Boolean).map(value => ({
          id: newId(),
          value,
          coachFormQuestionId,
          question: find(questionsOf(form), coachFormQuestionId, 'question'),
        })),
      );
      response.answers = [...untouched, ...answers];
      // Has to be read before the measurement is removed, because its snapshot is used again when
      // the answers give no pictures.
      const before = measurementOf(client, response.id);
      client.measurements = client.measurements.filter(measurement => measurement !== before);
      // Built from the kept and new answers together, and dated to the original submission so that
      // an edit doesn't move the measurement in time.
      recordMeasurement(client, metricsOf(response.answers), {
        coachFormResponseId: response.id,
        measuredAt: response.submittedAt,
        bodySnapshot: snapshotOf(context, response.answers) ?? before?.bodySnapshot,
      });
      return true;
    },
    // Removes the measurement as well; otherwise values from a deleted check-in would stay in the
    // client's records.
    deleteFormResponse: (_, {formResponseId}, context) => {
      const client = ownClient(context);
      remove(client.responses, formResponseId, 'response');
      client.measurements = client.measurements.filter(
        ({coachFormResponseId}) => coachFormResponseId !== formResponseId,
      );
      return true;
    },
    // The flag is cleared after submit returns, so a refused form stays required.
    submitOnboardingForm: (_, {input}, context) => {
      submit(context, input.coachFormVersionId, input.data).client.requiredOnboarding = false;
      return true;
    },
    submitHealthAssessmentForm: (_, {input}, context) => {
      submit(context, input.coachFormVersionId, input.data).client.healthAssessmentRequired = false;
      return true;
    },
    submitNps: (_, {input}, context) => {
      submit(context, input.coachFormVersionId, input.data).client.surveyFormId = null;
      return true;
    },
    dismissSurvey: (_, __, context) => {
      ownClient(context).surveyFormId = null;
      return true;
    },
    submitFeedback: (_, {input: {coachFormVersionId, data}}, context) => {
      submit(
        context,
        coachFormVersionId,
        data.map(({coachFormQuestionId, value}) => ({coachFormQuestionId, values: [value]})),
      );
      return true;
    },
    onboardingTaskComplete: (_, {input: {type}}, context) => {
      const task =
        ownClient(context).onboardingTasks.find(one => one.task === type) ?? refuse('No such task', 'NOT_FOUND');
      // Keeps the first completion time when the task is reported again.
      task.completedAt ??= now();
      return {task};
    },
    // The assignment evaluates to true, which doubles as the mutation's result. The tasks
    // themselves are kept.
    hideOnboardingWidget: (_, __, context) => (ownClient(context).isOnboardingWidgetHidden = true),
    measurementsRead: (_, {profileId}, context) => {
      asCoach(context);
      const {measurements} = clientById(context, profileId);
      for (const measurement of measurements) measurement.readAt ??= now();
      // Sorts a copy, since sort would reorder the client's stored array in place.
      return {measurements: [...measurements].sort(newestFirst(({measuredAt}) => measuredAt))};
    },
  },
};
