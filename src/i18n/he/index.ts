import { a11y } from './a11y';
import { activity } from './activity';
import { ai } from './ai';
import { appUpdates } from './app-updates';
import { auth } from './auth';
import { brand } from './brand';
import { common } from './common';
import { conditioningWorkout } from './conditioning-workout';
import { exerciseMedia } from './exercise-media';
import { exercisePhotograph } from './exercise-photograph';
import { foodLibrary } from './food-library';
import { friends } from './friends';
import { goals } from './goals';
import { groups } from './groups';
import { habit } from './habit';
import { health } from './health';
import { hydration } from './hydration';
import { insights } from './insights';
import { journal } from './journal';
import { labs } from './labs';
import { meal } from './meal';
import { onboarding } from './onboarding';
import { permissionsHub } from './permissions-hub';
import { privacy } from './privacy';
import { productAccess } from './product-access';
import { profile } from './profile';
import { refresh } from './refresh';
import { rules } from './rules';
import { score } from './score';
import { screenTime } from './screen-time';
import { settings } from './settings';
import { sleep } from './sleep';
import { smoking } from './smoking';
import { startUp } from './start-up';
import { states } from './states';
import { stepsDashboard } from './steps-dashboard';
import { supplements } from './supplements';
import { sync } from './sync';
import { tabs } from './tabs';
import { today } from './today';
import { uiAccount } from './ui-account';
import { uiJournal } from './ui-journal';
import { uiSettings } from './ui-settings';
import { uxRefresh } from './ux-refresh';
import { weightTracking } from './weight-tracking';
import { workout } from './workout';
import { workoutContinuity } from './workout-continuity';
import { workoutEditorial } from './workout-editorial';
import { workoutFavorites } from './workout-favorites';
import { workoutGuide } from './workout-guide';
import { workoutJourney } from './workout-journey';
import { workoutLibrary } from './workout-library';
import { workoutStudio } from './workout-studio';

/**
 * The Hebrew dictionary, with a section for each feature. Some of its texts are not shown by a screen yet.
 *
 * A second language needs a folder beside this one, typed as `Strings`, and its line in
 * `languages.ts`. The screens would then have to read `strings` of `useApp()`: they import `he`
 * directly. Also in Hebrew alone are the workouts (`src/catalogue/`), how numbers, dates and amounts
 * are written (`src/i18n/`), and the direction of the layout.
 */
export const he = {
  uxRefresh,
  productAccess,
  appUpdates,
  smoking,
  stepsDashboard,
  workoutContinuity,
  workoutJourney,
  exercisePhotograph,
  uiJournal,
  uiAccount,
  uiSettings,
  permissionsHub,
  workoutFavorites,
  workoutGuide,
  workoutEditorial,
  workoutStudio,
  exerciseMedia,
  refresh,
  brand,
  common,
  states,
  startUp,
  tabs,
  today,
  screenTime,
  friends,
  workoutLibrary,
  workout,
  journal,
  conditioningWorkout,
  foodLibrary,
  meal,
  hydration,
  supplements,
  sleep,
  labs,
  insights,
  goals,
  rules,
  score,
  habit,
  health,
  activity,
  profile,
  weightTracking,
  settings,
  privacy,
  onboarding,
  ai,
  auth,
  groups,
  sync,
  a11y,
};

export type Strings = typeof he;
