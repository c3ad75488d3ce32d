import {
  clientById,
  findOrThrow,
  removeOrThrow,
  requireClient,
  requireCoach,
  resolveFromClient,
  throwGraphQLError,
} from '../../access';
import type {DemoContext} from '../../context';
import {daysAgo, newestFirst, now} from '../../dates';
import type {DemoFeature} from '../../feature';
import {newId, seededNumber, stableId} from '../../ids';
import {exerciseVideo} from '../../media';
import type {ClientSeed} from '../../people';
import {imageFile} from '../../pictures';
import type {
  CoachForm,
  CoachFormAnswer,
  CoachFormAnswersInput,
  CoachFormBlock,
  CoachFormFilter,
  CoachFormQuestion,
  CoachFormType,
  MetricType,
  OnboardingTask,
  OnboardingTaskType,
  Resolvers,
} from '../../resolverTypes.generated';
import type {Client} from '../../store';

import {checkIns, generateMetrics, measure, type MeasuredMetrics} from '../body';
import {createForms, type DemoForm} from './questionnaires';

export interface FormData {
  forms: DemoForm[];
}

export const createFormData = (): FormData => ({forms: createForms()});

interface FormResponse {
  id: string;
  formId: string;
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

export const formOf = (store: FormData, type: CoachFormType) => store.forms.find(form => form.type === type);

/** The coach's forms of this type, drafts first. */
const listForms = ({forms: all}: FormData, type: CoachFormType, filter?: CoachFormFilter | null) =>
  all
    .filter(
      ({type: ofForm, locale, publishedAt, isAutomaticallyGenerated = false}) =>
        ofForm === type &&
        (filter?.published == null || filter.published === Boolean(publishedAt)) &&
        (!filter?.locale || filter.locale === locale) &&
        (filter?.isAutomaticallyGenerated == null || filter.isAutomaticallyGenerated === isAutomaticallyGenerated),
    )
    .sort((one, other) => Number(Boolean(one.publishedAt)) - Number(Boolean(other.publishedAt)));

const offerForm = (form: DemoForm) => ({form, coachFormOnboardingData: {clientGoal: form.clientGoal ?? null}});

const withChildren = (block: CoachFormBlock): CoachFormBlock[] => [
  block,
  ...(block.childBlocks ?? []).flatMap(withChildren),
];
const blocksOf = (form: CoachForm | undefined) =>
  form?.formVersion?.sections?.flatMap(({blocks}) => blocks ?? []).flatMap(withChildren) ?? [];
const questionsOf = (form: CoachForm | undefined) => blocksOf(form).flatMap(({questions}) => questions ?? []);

/** Sample answers by the question's placeholder */
const TEXTS: Record<string, string[]> = {
  'Wins, worries, plans for next week …': [
    'More energy in the afternoons. Weekend dinners are still hard.',
    'Travelled for work, but did two sessions in the hotel gym.',
    'Slept badly on Tuesday, fine otherwise.',
  ],
  'The lentil soup …': ['Anything with salmon', 'The chilli. My family eats it too.'],
  'What was it?': ['My sister’s wedding', 'The lift at work was repaired, and I forgot the stairs'],
};

const optionsOf = ({data}: CoachFormQuestion) =>
  (data?.find(({type}) => type === 'options')?.value ?? []) as {id: string}[];

function sampleAnswers(question: CoachFormQuestion, client: string, week: number, metrics: MeasuredMetrics) {
  const {id, type, metricType, placeholder} = question;
  const options = optionsOf(question);
  if (type === 'multiSelect') return options.filter((_, index) => index === week % 2 || index === 2).map(one => one.id);
  if (options.length > 0)
    return [
      options[Math.floor(seededNumber(`${client} ${id} ${week}`, options.length / 2, options.length - 0.01))]!.id,
    ];
  if (metricType === 'duration') return [String(Math.round(seededNumber(`${client} sleep ${week}`, 400, 490)))];
  if (type === 'number') return metricType && metrics[metricType] ? [String(metrics[metricType])] : [];
  if (type === 'media') return [imageFile('body', `${client} ${metricType?.replace('Snapshot', '')} ${week}`).id];
  if (type !== 'multiLineText') return [String(Math.round(seededNumber(`${client} ${type} ${week}`, 3, 5)))];
  const texts = TEXTS[placeholder ?? ''] ?? [];
  return texts.slice(week % texts.length).slice(0, 1);
}

/** The responses to the client's previous check-ins. */
const createResponses = (seed: ClientSeed, form: CoachForm): FormResponse[] =>
  checkIns(seed).map(({weeksAgo, responseId, at}) => {
    const metrics = generateMetrics(seed, weeksAgo);
    const answers = blocksOf(form).flatMap(({type, questions}) => {
      const given = (questions ?? []).flatMap(question =>
        sampleAnswers(question, seed.key, weeksAgo, metrics).map((value, index) => ({
          id: stableId(`${responseId} ${question.id} ${index}`),
          value,
          coachFormQuestionId: question.id,
          question,
        })),
      );
      // The free text belongs to the last option.
      const [choice] = given;
      const hasText = choice && optionsOf(choice.question).at(-1)?.id === choice.value;
      return given.filter(({question}) => type !== 'select' || question.type !== 'multiLineText' || hasText);
    });
    return {id: responseId, formId: form.id, submittedAt: at, answers};
  });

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

/** Clients who aren't new have completed most tasks. */
function countCompletedTasks({isNew, hasLastTaskLeft}: ClientSeed) {
  if (isNew) return 0;
  return hasLastTaskLeft ? TASKS.length - 1 : 6;
}

export function createFormRecords(seed: ClientSeed, {forms: all}: FormData): FormRecords {
  const {isNew = false, hasLastTaskLeft = false, isHealthAssessmentDue = isNew, survey = isNew && 'nps'} = seed;
  const completedTasks = countCompletedTasks(seed);
  return {
    responses: createResponses(seed, formOf({forms: all}, 'checkIn')!),
    onboardingTasks: TASKS.map((task, index) => ({
      task,
      completedAt: index < completedTasks ? daysAgo(30 - index) : null,
    })),
    isOnboardingWidgetHidden: !isNew && !hasLastTaskLeft,
    requiredOnboarding: isNew,
    healthAssessmentRequired: isHealthAssessmentDue,
    surveyFormId: survey ? formOf({forms: all}, survey)!.id : null,
  };
}

const surveyIdOf = (client: Client) => stableId(`survey ${client.id}`);

/** Also finds the client if the survey is already completed, because requests may be retried. */
function findSurveyedClient(context: DemoContext, surveyId: string) {
  const client = requireClient(context);
  return surveyId === surveyIdOf(client) ? client : throwGraphQLError('No such survey', 'NOT_FOUND');
}

/** Images are sent as file ids. An empty value means that the question wasn't answered. */
const createAnswers = ({store}: DemoContext, form: CoachForm, data: CoachFormAnswersInput[]): CoachFormAnswer[] =>
  data.flatMap(({coachFormQuestionId, values}) => {
    const question = findOrThrow(questionsOf(form), coachFormQuestionId, 'question');
    return values.filter(Boolean).map(value => {
      if (question.type === 'media' && !store.fileById(value)) throwGraphQLError('No such file', 'NOT_FOUND');
      return {id: newId(), value, coachFormQuestionId, question};
    });
  });

function readAnswers(context: DemoContext, versionId: string, data: CoachFormAnswersInput[]) {
  const form =
    context.store.forms.find(({formVersion}) => formVersion?.id === versionId) ??
    throwGraphQLError('No such form version', 'NOT_FOUND');
  const answers = createAnswers(context, form, data);
  const missing = blocksOf(form).find(
    ({required, questions: asked}) =>
      required && !asked?.some(({id}) => answers.some(answer => answer.coachFormQuestionId === id)),
  );
  if (missing) throwGraphQLError(`An answer is missing: ${missing.title ?? missing.type}`);
  return {form, answers};
}

function submit(context: DemoContext, versionId: string, data: CoachFormAnswersInput[]) {
  const client = requireClient(context);
  const {form, answers} = readAnswers(context, versionId, data);
  const response = {id: newId(), formId: form.id, submittedAt: now(), answers};
  client.responses.unshift(response);
  return {client, response};
}

const metricsOf = (answers: CoachFormAnswer[]): MeasuredMetrics =>
  Object.fromEntries(
    answers.flatMap(({value, question}) =>
      question?.metricType && question.type === 'number' && value ? [[question.metricType, Number(value)]] : [],
    ),
  );

const snapshotOf = (context: DemoContext, answers: CoachFormAnswer[]) => {
  const file = (metric: MetricType) =>
    context.store.fileById(answers.find(({question}) => question?.metricType === metric)?.value);
  const [front, side, back] = [file('frontSnapshot'), file('sideSnapshot'), file('backSnapshot')];
  return front || side || back ? {id: newId(), takenAt: now(), front, side, back} : null;
};

function findResponse({store, client, coachId}: DemoContext, id: string) {
  const readable = client ? [client] : store.clients.filter(one => one.coachId === coachId);
  return findOrThrow(
    readable.flatMap(({responses}) => responses),
    id,
    'response',
  );
}

const measurementOf = (client: Client, responseId: string) =>
  client.measurements.find(({coachFormResponseId}) => coachFormResponseId === responseId);

const resolvers: Resolvers = {
  Query: {
    fetchCoachForm: (_, {formId}, {store}) => findOrThrow(store.forms, formId, 'form'),
    fetchCoachFormResponse: (_, {responseId}, context) => findResponse(context, responseId).answers,
    checkInResponse: (_, {id}, context) => {
      const response = findResponse(context, id);
      const owner = context.store.clients.find(({responses}) => responses.includes(response));
      const previous = owner?.responses.find(
        other => other.formId === response.formId && other.submittedAt < response.submittedAt,
      );
      const form = findOrThrow(context.store.forms, response.formId, 'form');
      const answerTo = (questionId: string, answers: CoachFormAnswer[] = []) =>
        answers.filter(answer => answer.coachFormQuestionId === questionId);
      return {
        id,
        coachFormVersionId: form.formVersion?.id,
        submittedAt: response.submittedAt,
        blocks: blocksOf(form).flatMap(formBlock => {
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
  CoachFormAnswer: {
    value: ({value, question}, _, {baseUrl}) =>
      value && question?.type === 'media' ? `${baseUrl}/files/${value}` : (value ?? null),
  },
  CoachForm: {
    formVersion: ({id}, {published}, {store}) => {
      const {formVersion, publishedAt} = findOrThrow(store.forms, id, 'form');
      return (published && !publishedAt ? null : formVersion) ?? null;
    },
  },
  Coach: {
    hasPublishedOnboardingForm: (_, __, {store}) => listForms(store, 'onboarding', {published: true}).length > 0,
    onboardingForms: (_, {filter}, {store}) => listForms(store, 'onboarding', filter).map(offerForm),
    healthAssessmentForms: (_, {filter}, {store}) => listForms(store, 'healthAssessment', filter).map(form => ({form})),
  },
  CoachProductFeatures: {
    // Displayed on the first day, after the questions. Some products have no video, and some videos have no title.
    welcomeVideo: (_, __, {client}) =>
      client?.period.productType === 'basic'
        ? null
        : {title: client?.period.productType === 'bootcamp' ? null : 'Welcome!', file: exerciseVideo('Welcome')},
  },
  AccountProfile: {
    survey: (_, __, {client}) => (client?.surveyFormId ? {id: surveyIdOf(client), formId: client.surveyFormId} : null),
  },
  Profile: {
    hasCheckInReminder: resolveFromClient(({responses}, _, {store}) => {
      const form = formOf(store, 'checkIn');
      return !responses.some(({formId, submittedAt}) => formId === form?.id && submittedAt > daysAgo(6, '00:00'));
    }),
    assignedCheckInForm: resolveFromClient((_, __, {store}) => formOf(store, 'checkIn')),
    healthAssessmentRequired: resolveFromClient(client => client.healthAssessmentRequired),
    requiredOnboarding: resolveFromClient(client => client.requiredOnboarding),
    // Clients with a basic membership only get the basic questions.
    onboardingForms: resolveFromClient(({period}, _, {store}) =>
      period.productType === 'basic'
        ? []
        : listForms(store, 'onboarding', {published: true, isAutomaticallyGenerated: false}).map(offerForm),
    ),
    onboardingTasks: resolveFromClient(client => client.onboardingTasks),
    // Leaves out the onboarding widget if the client has hidden it.
    app: resolveFromClient(({profile: {app}, isOnboardingWidgetHidden}) => ({
      navigationTabs: app?.navigationTabs?.map(tab => ({
        ...tab,
        children: tab.children?.filter(({name}) => name !== 'onboardingTasks' || !isOnboardingWidgetHidden),
      })),
    })),
    surveyResponse: resolveFromClient(client => ({id: stableId(`nps ${client.id}`), response: {nps: 9}})),
  },
  Mutation: {
    submitCheckin: (_, {input}, context) => {
      const {client, response} = submit(context, input.coachFormVersionId, input.data);
      measure(client, metricsOf(response.answers), response.submittedAt, {
        coachFormResponseId: response.id,
        bodySnapshot: snapshotOf(context, response.answers),
      });
      return true;
    },
    editCheckinResponse: (_, {input: {coachFormResponseId, data}}, context) => {
      const client = requireClient(context);
      const response = findOrThrow(client.responses, coachFormResponseId, 'response');
      const form = findOrThrow(context.store.forms, response.formId, 'form');
      const changed = new Set(data.map(({coachFormQuestionId}) => coachFormQuestionId));
      const untouched = response.answers.filter(answer => !changed.has(answer.coachFormQuestionId ?? ''));
      response.answers = [...untouched, ...createAnswers(context, form, data)];
      const before = measurementOf(client, response.id);
      client.measurements = client.measurements.filter(measurement => measurement !== before);
      measure(client, metricsOf(response.answers), response.submittedAt, {
        id: before?.id ?? newId(),
        coachFormResponseId: response.id,
        bodySnapshot: snapshotOf(context, response.answers) ?? before?.bodySnapshot,
      });
      return true;
    },
    deleteFormResponse: (_, {formResponseId}, context) => {
      const client = requireClient(context);
      removeOrThrow(client.responses, formResponseId, 'response');
      client.measurements = client.measurements.filter(
        ({coachFormResponseId}) => coachFormResponseId !== formResponseId,
      );
      return true;
    },
    submitOnboardingForm: (_, {input}, context) => {
      const {client, response} = submit(context, input.coachFormVersionId, input.data);
      const metrics = metricsOf(response.answers);
      if (metrics.weight) measure(client, metrics, response.submittedAt);
      if (metrics.height) client.height = metrics.height;
      client.requiredOnboarding = false;
      return true;
    },
    submitHealthAssessmentForm: (_, {input}, context) => {
      submit(context, input.coachFormVersionId, input.data).client.healthAssessmentRequired = false;
      return true;
    },
    submitNps: (_, {input: {surveyId, coachFormVersionId, data}}, context) => {
      const client = findSurveyedClient(context, surveyId);
      submit(context, coachFormVersionId, data);
      client.surveyFormId = null;
      return true;
    },
    dismissSurvey: (_, {surveyId}, context) => {
      findSurveyedClient(context, surveyId).surveyFormId = null;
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
        requireClient(context).onboardingTasks.find(one => one.task === type) ??
        throwGraphQLError('No such task', 'NOT_FOUND');
      task.completedAt ??= now();
      return {task};
    },
    hideOnboardingWidget: (_, __, context) => (requireClient(context).isOnboardingWidgetHidden = true),
    measurementsRead: (_, {profileId}, context) => {
      requireCoach(context);
      const {measurements} = clientById(context, profileId);
      for (const measurement of measurements) measurement.readAt ??= now();
      return {measurements: [...measurements].sort(newestFirst(({measuredAt}) => measuredAt))};
    },
  },
};

export const forms: DemoFeature = {
  resolvers,
  widgets: ['checkInReminder', 'checkIn', 'feedbackBootcamp', 'onboardingTasks'],
  notifications: {'Time for your check-in': () => ({type: 'measurementReminder'})},
};
