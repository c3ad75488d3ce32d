/*
 * Gathers the demo's feature objects, each from its own module, into the one array that is
 * exported.
 */
import type {DemoFeature} from '../feature';

import {accounts} from './account';
import {activities} from './activities';
import {body} from './body';
import {coaching} from './coaching';
import {files} from './files';
import {foodDiary} from './foodDiary';
import {forms} from './forms';
import {goals} from './goals';
import {groups} from './groups';
import {habits} from './habits';
import {lessons} from './lessons';
import {liveSessions} from './liveSessions';
import {mealPlans} from './mealPlans';
import {messenger} from './messenger';
import {planner} from './planner';
import {recipes} from './recipes';
import {stories} from './stories';
import {training} from './training';

/**
 * An imported feature takes part only once it is listed here too, and the type annotation makes
 * the compiler reject an entry that isn't a `DemoFeature`.
 */
export const features: DemoFeature[] = [
  accounts,
  activities,
  body,
  coaching,
  files,
  foodDiary,
  forms,
  goals,
  groups,
  habits,
  lessons,
  liveSessions,
  mealPlans,
  messenger,
  planner,
  recipes,
  stories,
  training,
];
