/*
 * Builds the demo's questionnaires from short plans. The constants hold these plans as nested
 * tuples; createForms hands them to createForm, and from there createBlocks, createQuestion and
 * createOptions fill in the full records. On the way down a text key grows from the form's name,
 * the section and the positions of block and question, and stableId turns it into ids. Apart from
 * the preset ids of the sleep quality options, plans contain no ids, so several forms can share
 * one plan without sharing ids.
 */
import {SLEEP_QUALITY_OPTION_IDS} from '../../../src/shared/measurement/sleepQuality';
import {daysAgo} from '../../dates';
import {stableId} from '../../ids';
import type {
  CoachForm,
  CoachFormBlock,
  CoachFormQuestion,
  CoachFormSectionType,
  CoachFormType,
  FormBlockType,
  FormQuestionType,
  MetricType,
  QuestionDataType,
} from '../../resolverTypes.generated';

import {FOODS} from '../foods';

/**
 * The long form of an option. Where a label is enough, plans use a plain string, which
 * createOptions treats as an object with just that label.
 */
interface PlannedOption {
  /** Set if the app refers to the option */
  id?: string;
  /**
   * Also identifies the option within its question: the id is derived from it, and `includes`,
   * `excludes` and `ignored` refer to it. Two options with the same label in one question would
   * get the same id, and a reworded label gets a new one.
   */
  label: string;
  description?: string;
  /** Only one main option can be selected. The others are separate checkboxes. */
  isMain?: boolean;
  /** Labels of options that this one implies or rules out */
  includes?: string[];
  /**
   * Like `includes`, this has an effect only if at least one option of the question is a main one.
   * The labels are turned into ids without a lookup, so a misspelt label gives an id that matches
   * no option, and no error.
   */
  excludes?: string[];
}

/**
 * A question without its id. What a plan leaves out becomes null, the metric 'custom' or a missing
 * entry in the question's data.
 */
interface PlannedQuestion {
  type: FormQuestionType;
  label?: string;
  placeholder?: string;
  metric?: MetricType;
  options?: (string | PlannedOption)[];
  /** Labels of removed options */
  ignored?: string[];
  maxLength?: number;
}

/**
 * The optional last element of a block. If it is missing, the block has no description, is not
 * required and has no children.
 */
interface BlockDetails {
  description?: string;
  required?: boolean;
  /** Steps after this block */
  children?: PlannedBlock[];
}

/**
 * The title is used for both the title and the label of the block. The position in the surrounding
 * array matters too, because it becomes the block's order and part of its id.
 */
type PlannedBlock = [type: FormBlockType, title: string | null, questions: PlannedQuestion[], details?: BlockDetails];

const number = (metric: MetricType, label?: string): PlannedQuestion => ({type: 'number', metric, label});
/**
 * Differs from multipleChoice only in the type; both accept strings and option objects in the same
 * list.
 */
const singleChoice = (options: PlannedQuestion['options'], metric?: MetricType): PlannedQuestion => ({
  type: 'select',
  options,
  metric,
});
const multipleChoice = (options: PlannedQuestion['options'], metric?: MetricType): PlannedQuestion => ({
  type: 'multiSelect',
  options,
  metric,
});
/**
 * To set a limit without a metric, pass undefined in between: text('What was it?', undefined, 200)
 * gives the metric 'custom' and a limit of 200, while text('Your answer') gets 1000.
 */
const text = (placeholder: string, metric?: MetricType, maxLength = 1000): PlannedQuestion => ({
  type: 'multiLineText',
  placeholder,
  metric,
  maxLength,
});
/** A scale from 0, with a description for each value */
const scale = (...words: string[]) => words.map((description, point) => ({label: String(point), description}));

/**
 * Shared by the check-in and the health assessment. The ids of the options still differ, because
 * the key of the question is part of them.
 */
const FREQUENCY = ['Never', 'Once a week', 'Several times a week', 'Every day'];
const SHARE_OF_TIME = [
  'At no time',
  'Some of the time',
  'More than half of the time',
  'Most of the time',
  'All of the time',
];
const NIGHTS = ['Never', '1 to 3 nights a month', '1 to 3 nights a week', '4 nights a week or more'];

/** By section */
type PlannedSections = Partial<Record<CoachFormSectionType, PlannedBlock[]>>;

/**
 * Inserting a block anywhere but at the end shifts the positions of the later ones, and so changes
 * their ids and those of their questions. The words for sleep quality are matched to
 * SLEEP_QUALITY_OPTION_IDS by position: 'not at all' is point 0 and 'like a stone' point 10, so
 * the two lists have to stay in the same order. The placeholder {{firstName}} is passed on as it
 * stands.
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
    {description: 'In the morning, before breakfast.'},
  ],
  [
    'circumference',
    'Your measurements',
    [number('waistCircumference', 'Waist'), number('hipCircumference', 'Hip'), number('thighCircumference', 'Thigh')],
  ],
  [
    'progressPictures',
    'Progress pictures',
    [
      {type: 'media', label: 'Front', metric: 'frontSnapshot'},
      {type: 'media', label: 'Side', metric: 'sideSnapshot'},
      {type: 'media', label: 'Back', metric: 'backSnapshot'},
    ],
    {description: 'Same place, same light.'},
  ],
  ['rating', 'How hard was the training?', [{type: 'intensity'}], {required: true}],
  ['rating', 'How much did you enjoy it?', [{type: 'smiley'}]],
  ['sleepDuration', 'How long did you sleep on average?', [number('duration', 'Sleep duration')]],
  [
    'sleepQuality',
    'How well did you sleep?',
    [
      singleChoice(
        scale(
          'not at all',
          'terribly',
          'very badly',
          'badly',
          'rather badly',
          'so-so',
          'all right',
          'rather well',
          'well',
          'very well',
          'like a stone',
        ).map((option, points) => ({...option, id: SLEEP_QUALITY_OPTION_IDS[points]})),
        'sleepQuality',
      ),
    ],
  ],
  [
    'select',
    'How often did you follow the meal plan?',
    [singleChoice(FREQUENCY)],
    {children: [['multiLineText', 'Which meal would you like more often?', [text('The lentil soup …')]]]},
  ],
  [
    'select',
    'What helped you this week?',
    [
      {
        ...multipleChoice([
          'Cooking ahead',
          'A fixed bedtime',
          'Training with somebody',
          'The live session',
          'The group',
        ]),
        ignored: ['The live session'],
      },
    ],
  ],
  [
    'select',
    'Did anything get in your way?',
    [singleChoice(['Nothing', 'Work', 'I was ill', 'Something else']), text('What was it?', undefined, 200)],
  ],
  ['rating', 'How do you like the app?', [{type: 'stars'}]],
  ['multiLineText', 'Anything your coach should know?', [text('Wins, worries, plans for next week …')]],
];

/**
 * Blocks with a null title also get a null label. In the dietary preferences, 'Vegan' rules out
 * 'No pork' and 'No fish' and implies 'No milk products'; these labels must match the later
 * options letter for letter. The ingredients to exclude are the names of the first 30 foods, so
 * reordering FOODS changes the choice.
 */
const ONBOARDING: PlannedSections = {
  physiology: [
    [
      'physiology',
      null,
      [number('height', 'Height'), number('weight', 'Weight'), number('fatPercent'), {type: 'select', metric: 'sex'}],
      {required: true},
    ],
  ],
  activity: [
    [
      'activityLevel',
      null,
      [
        singleChoice(
          ['Mostly sitting', 'A walk now and then', 'Active several times a week', 'Active every day'],
          'activityLevel',
        ),
      ],
      {required: true},
    ],
    ['activityLevelWork', null, [singleChoice(['Sitting', 'Standing and walking', 'Heavy work'], 'activityLevelWork')]],
    [
      'trainingExperience',
      null,
      [
        singleChoice(
          ['I am new to it', 'Less than a year', 'One to three years', 'More than three years'],
          'trainingExperience',
        ),
        text('What have you trained so far?', 'trainingExperienceInfo'),
      ],
    ],
    ['trainingLocation', null, [multipleChoice(['Gym', 'At home', 'Outdoors'], 'trainingLocation')]],
    ['trainingEquipment', null, [text('Two dumbbells, a mat …', 'trainingEquipment')]],
    [
      'trainingSchedule',
      null,
      [
        multipleChoice(
          ['Monday', 'Tuesday', 'Wednesday', 'Thursday', 'Friday', 'Saturday', 'Sunday'],
          'trainingSchedule',
        ),
      ],
    ],
  ],
  nutrition: [
    [
      'dietaryPreferences',
      null,
      [
        multipleChoice(
          [
            {label: 'Everything', isMain: true},
            {label: 'Fish, no meat', isMain: true, excludes: ['No pork']},
            {label: 'Vegetarian', isMain: true, excludes: ['No pork', 'No fish']},
            {label: 'Vegan', isMain: true, excludes: ['No pork', 'No fish'], includes: ['No milk products']},
            'No pork',
            'No fish',
            'No milk products',
            {label: 'Few carbohydrates', description: 'Little bread, pasta, rice and sugar'},
          ],
          'dietaryPreferences',
        ),
      ],
    ],
    ['allergies', null, [multipleChoice(['Nuts', 'Lactose', 'Gluten', 'Shellfish'], 'allergies')]],
    [
      'excludeIngredientsGroup',
      'Is there anything you don’t eat?',
      [
        multipleChoice(
          FOODS.slice(0, 30).map(([name]) => name),
          'excludeIngredientsGroup',
        ),
      ],
    ],
    [
      'eatingDisorders',
      'Have you ever had an eating disorder?',
      [singleChoice(['No', 'Yes, in the past', 'Yes', 'I would rather talk about it'])],
      {description: 'Only your coach reads this.'},
    ],
  ],
  lifeStyle: [
    [
      'injuries',
      null,
      [
        multipleChoice(['Knee', 'Shoulder', 'Lower back', 'Neck'], 'injuries'),
        text('Tell more about it', 'injuriesInfo'),
      ],
    ],
    ['goodHabits', null, [text('Sleep before eleven …', 'goodHabits')]],
    ['badHabits', null, [text('Sweets after dinner …', 'badHabits')]],
  ],
};

/**
 * Two blocks of the same type can follow each other in a section, as for mental wellbeing; the
 * metric of the question tells their answers apart. Two forms are built from this plan, and their
 * different names keep the ids separate.
 */
const HEALTH: PlannedSections = {
  healthAssessmentMentalWellbeing: [
    [
      'healthAssessmentMentalWellbeing',
      'I have felt cheerful and in good spirits',
      [singleChoice(SHARE_OF_TIME, 'wellbeingFeelingCheerful')],
      {required: true},
    ],
    [
      'healthAssessmentMentalWellbeing',
      'I woke up feeling fresh and rested',
      [singleChoice(SHARE_OF_TIME, 'wellbeingFeeLingFresh')],
      {required: true},
    ],
  ],
  healthAssessmentSleepQuality: [
    [
      'jenkinsSleepScale',
      'How often do you have trouble falling asleep?',
      [singleChoice(NIGHTS, 'jenkinsSleepScaleTroubleFallingAsleep')],
    ],
  ],
  healthAssessmentNutrition: [
    [
      'healthAssessmentNutrition',
      'How often do you eat fruit and vegetables?',
      [singleChoice(FREQUENCY, 'nutritionEatingFruitsAndVegetablesOverPastMonth')],
      {required: true},
    ],
  ],
  healthAssessmentActivityLevel: [
    [
      'healthAssessmentActivityLevel',
      'How long are you moderately active each week?',
      [
        singleChoice(
          ['Less than 30 minutes', '30 to 90 minutes', '90 to 150 minutes', 'More than 150 minutes'],
          'activityLevelModerateActivitiesTimePerWeek',
        ),
      ],
    ],
  ],
  healthAssessmentHeightWaistRatio: [
    [
      'healthAssessmentHeightWaistRatio',
      'Your height and waist',
      [number('waistCircumference', 'Waist'), number('height', 'Height')],
    ],
  ],
};

/**
 * The eleven descriptions give the labels '0' to '10', so adding or removing one would change the
 * range of the scale. The rating has to stay the first block, because the short survey takes just
 * that one with slice(0, 1).
 */
const SURVEY: PlannedBlock[] = [
  [
    'nps',
    'How likely are you to recommend your coach to a friend?',
    [
      singleChoice(
        scale(
          'not at all likely',
          'very unlikely',
          'unlikely',
          'rather unlikely',
          'a little unlikely',
          'neither likely nor unlikely',
          'a little likely',
          'rather likely',
          'likely',
          'very likely',
          'extremely likely',
        ),
        'nps',
      ),
    ],
    {required: true},
  ],
  ['multiLineText', 'What could be better?', [text('Your answer', 'npsAppImprovements')]],
];

/** For clients without an onboarding form: the same questions for all coaches. */
const BASICS: PlannedSections = {physiology: ONBOARDING.physiology};

/**
 * The same four steps in the same order as NIGHTS, and used with the same metric. The option ids
 * are not shared between the languages, because they depend on the label and the form's name.
 */
const nightsInGerman = [
  'Nie',
  '1 bis 3 Nächte im Monat',
  '1 bis 3 Nächte in der Woche',
  'Mindestens 4 Nächte in der Woche',
];
/**
 * Used in the German onboarding form and the German health check. One tuple is enough for both,
 * since createBlocks reads it without changing it and gives the copies different ids.
 */
const SLEEP_SCALE_IN_GERMAN: PlannedBlock = [
  'jenkinsSleepScale',
  'Wie oft hast du Mühe einzuschlafen?',
  [singleChoice(nightsInGerman, 'jenkinsSleepScaleTroubleFallingAsleep')],
];

/** Also asks about sleep, like the health assessment. */
const ONBOARDING_IN_GERMAN: PlannedSections = {
  physiology: ONBOARDING.physiology,
  activity: [
    [
      'activityLevel',
      null,
      [singleChoice(['Meist im Sitzen', 'Ab und zu ein Spaziergang', 'Jeden Tag in Bewegung'], 'activityLevel')],
      {required: true},
    ],
  ],
  nutrition: [
    [
      'select',
      'Frühstückst du?',
      [singleChoice(['Jeden Tag', 'Am Wochenende', 'Nie'])],
      {children: [['multiLineText', 'Was isst du morgens am liebsten?', [text('Haferbrei mit Beeren …')]]]},
    ],
  ],
  lifeStyle: [
    SLEEP_SCALE_IN_GERMAN,
    ['goodHabits', null, [text('Abends ein Buch statt des Telefons …', 'goodHabits')]],
  ],
};

/**
 * Shorter than the English assessment: two sections instead of five, and four choices for the mood
 * instead of five.
 */
const HEALTH_IN_GERMAN: PlannedSections = {
  healthAssessmentMentalWellbeing: [
    [
      'healthAssessmentMentalWellbeing',
      'Ich war froh und guter Laune',
      [singleChoice(['Nie', 'Ab und zu', 'Meistens', 'Die ganze Zeit'], 'wellbeingFeelingCheerful')],
      {required: true},
    ],
  ],
  healthAssessmentSleepQuality: [SLEEP_SCALE_IN_GERMAN],
};

/**
 * The undefined in the second question stands for the metric, so that 500 is taken as the maximum
 * length.
 */
const FEEDBACK: PlannedBlock[] = [
  ['rating', 'How did you like the bootcamp?', [{type: 'stars'}], {required: true}],
  ['multiLineText', 'What would you change?', [text('Your answer', undefined, 500)]],
];

/**
 * Turns strings and planned options into one shape and keeps their order. The key is that of the
 * question.
 */
function createOptions(key: string, options: NonNullable<PlannedQuestion['options']>) {
  // Includes the key, so 'Never' in two questions gives two ids. The same function resolves the
  // labels in `includes` and `excludes`, which is why these reach only options with a derived id,
  // not ones with a preset id.
  const idOfOption = (label: string) => stableId(`option ${key} ${label}`);
  // One main option is enough to give metadata to the whole list. In the dietary preferences, 'No
  // pork' therefore gets isMainPreference false, whereas the options of a question such as the
  // allergies get no metadata.
  const hasGroups = options.some(option => typeof option === 'object' && option.isMain);
  return options.map(option => {
    // The default for the id applies to undefined only, so a preset id wins over the derived one.
    const {
      label,
      id = idOfOption(label),
      description,
      isMain = false,
      includes,
      excludes,
    } = typeof option === 'string' ? {label: option} : (option as PlannedOption);
    return {
      id,
      label,
      description,
      metadata: hasGroups
        ? {
            isMainPreference: isMain,
            activatePreferenceIds: includes?.map(idOfOption),
            disablePreferenceIds: excludes?.map(idOfOption),
          }
        : undefined,
    };
  });
}

/**
 * The key must be unique within the demo, because the ids of the question, its settings and its
 * options are all derived from it.
 */
function createQuestion(key: string, planned: PlannedQuestion): CoachFormQuestion {
  const id = stableId(`question ${key}`);
  // Returns a list with one entry or none, so that the result can be spread into `data`. A number
  // question has neither options nor a maximum length and ends up with an empty list.
  const setting = (type: QuestionDataType, value: unknown) =>
    value === undefined ? [] : [{id: stableId(`${type} ${key}`), type, coachFormQuestionId: id, value}];
  const options = planned.options && createOptions(key, planned.options);
  // Ignored options are listed twice: 'The live session' stays among the five entries of 'options'
  // and is also the single entry of 'ignoredOptions', as the same full record with its id.
  return {
    id,
    type: planned.type,
    label: planned.label ?? null,
    placeholder: planned.placeholder ?? null,
    isActive: true,
    metricType: planned.metric ?? 'custom',
    // Options must come first, because some blocks only read the first entry.
    data: [
      ...setting('options', options),
      ...setting('ignoredOptions', planned.ignored && options?.filter(({label}) => planned.ignored?.includes(label))),
      ...setting('maxLength', planned.maxLength),
    ],
  };
}

/**
 * Calls itself for the children, with the position of the parent added to the key. The meal plan
 * question is block 8 of the check-in, so its own key ends in 'checkIn 8' and that of its child in
 * 'checkIn 8 0'. The words 'block' and 'question' in front keep a child block and a question with
 * the same numbers apart. The recursion ends at blocks without children, where the list is empty.
 */
const createBlocks = (key: string, blocks: PlannedBlock[]): CoachFormBlock[] =>
  blocks.map(([type, title, questions, {description, required = false, children = []} = {}], order) => ({
    id: stableId(`block ${key} ${order}`),
    type,
    title,
    description: description ?? null,
    label: title,
    order,
    required,
    childBlocks: createBlocks(`${key} ${order}`, children),
    questions: questions.map((question, index) => createQuestion(`${key} ${order} ${index}`, question)),
  }));

/**
 * A form with extra fields that help the demo to choose between the onboarding forms.
 */
export interface DemoForm extends CoachForm {
  /** The goal by which clients choose their onboarding form */
  clientGoal?: string;
  /**
   * Set only for the form with the basic questions, which does not belong to a client goal.
   */
  isAutomaticallyGenerated?: boolean;
}

/**
 * The name serves as the title and goes into the ids, so two forms must not have the same name.
 * `more` is spread last and therefore replaces the defaults: a publishedAt of null stays null
 * instead of becoming 60 days ago. Sections appear in the order in which the plan lists them.
 */
const createForm = (
  name: string,
  type: CoachFormType,
  sections: PlannedSections,
  more: Partial<DemoForm> = {},
): DemoForm => ({
  id: stableId(`form ${name}`),
  type,
  title: name,
  locale: 'en-US',
  publishedAt: daysAgo(60),
  formVersion: {
    id: stableId(`form version ${name}`),
    sections: Object.entries(sections).map(([section, blocks]) => ({
      id: stableId(`section ${name} ${section}`),
      type: section as CoachFormSectionType,
      blocks: createBlocks(`${name} ${section}`, blocks),
    })),
  },
  ...more,
});

/**
 * A function rather than a constant, so that the dates are worked out at the time of the call and
 * the caller gets objects of its own.
 */
export const createForms = (): DemoForm[] => [
  createForm('Weekly check-in', 'checkIn', {checkIn: CHECK_IN}),
  createForm('Get to know you', 'onboarding', ONBOARDING, {clientGoal: 'I want to feel stronger'}),
  createForm('Lass uns anfangen', 'onboarding', ONBOARDING_IN_GERMAN, {
    clientGoal: 'Sleep better (form in German)',
    locale: 'de-DE',
  }),
  createForm('The basics', 'onboarding', BASICS, {isAutomaticallyGenerated: true}),
  createForm('Health assessment', 'healthAssessment', HEALTH),
  createForm('Gesundheitscheck', 'healthAssessment', HEALTH_IN_GERMAN, {locale: 'de-DE'}),
  createForm('Health assessment, next year’s', 'healthAssessment', HEALTH, {publishedAt: null}),
  createForm('Satisfaction survey', 'nps', {nps: SURVEY}),
  createForm('Satisfaction survey, in short', 'npsBasic', {nps: SURVEY.slice(0, 1)}),
  createForm('Bootcamp feedback', 'feedbackBootcamp', {feedbackBootcamp: FEEDBACK}),
];
