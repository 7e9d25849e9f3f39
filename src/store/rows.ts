import type { HealthMetric, SourceKind } from '@/health/types';

import type { BeverageType, MealDataSource, MealShareMode, MealSlot, MealUnit } from './row-words';

/**
 * One record type for each table. Columns that a writer may leave out are nullable here; the
 * database itself lets any column be null.
 */

/** Flags are written as 0 and 1 and read back as the numbers 0 and 1. */
export type Flag = 0 | 1;

export type PlannedHabit = { id: string; labelKey: string; weight: number };

/** The owner's profile: one row per owner, keyed by the owner id. */
export type ProfileRow = {
  ownerId: string;
  displayName: string;
  avatarUri: string | null;
  ageYears: number | null;
  physiologicalSex: string | null;
  heightCm: number | null;
  heightMeasuredAt: string | null;
  weightKg: number | null;
  weightMeasuredAt: string | null;
  activityLevel: string | null;
  trainingPattern: string | null;
  goal: string | null;
  equipment: string[];
  foodPreferences: string[];
  allergies: string[];
  flags: string[];
  hideNumbers: Flag;
  timezone: string;
  isDemo: Flag;
  createdAt: string;
  updatedAt: string;
  revision: number;
};

/** Personal instructions per domain. Reserved: no feature writes it. */
export type PersonalInstructionRow = {
  id: string;
  ownerId: string;
  domain: string;
  text: string | null;
  value: number | null;
  unit: string | null;
  providedByKey: string | null;
  effectiveFrom: string;
  overridesGeneralRule: Flag;
  createdAt: string;
};

/** Members of a group, one row per group and user. */
export type GroupMemberRow = {
  id: string;
  groupId: string;
  userId: string;
  displayName: string;
  avatarUri: string | null;
  role: string;
  joinedAt: string | null;
  isDemo: Flag;
};

/** Groups as kept on the phone (the demo group). */
export type GroupInfoRow = {
  id: string;
  name: string;
  inviteCode: string | null;
  inviteExpiresAt: string | null;
  timezone: string;
  weekStartsOn: number;
  goalUnitKey: string | null;
  goalTarget: number | null;
  isDemo: Flag;
  createdAt: string;
};

/** The plan of one owner's day: movement target, workout and habits; one row per owner and day. */
export type DayPlanRow = {
  id: string;
  ownerId: string;
  date: string;
  planVersionId: string;
  restDay: Flag;
  movementMetric: string;
  movementTarget: number;
  movementWeight: number;
  workoutId: string | null;
  workoutPlannedUnits: number | null;
  workoutWeight: number | null;
  habits: PlannedHabit[];
  createdAt: string;
};

/** Whether a planned habit was done on a day; one row per owner, day and habit. */
export type HabitLogRow = {
  id: string;
  ownerId: string;
  date: string;
  habitId: string;
  done: Flag;
  at: string;
  revision: number;
};

/** One reading imported from a step source; one row per owner, metric, source and source record. */
export type HealthSampleRow = {
  id: string;
  ownerId: string;
  metric: HealthMetric;
  sourceRecordId: string;
  sourceId: string;
  sourceKind: SourceKind;
  sourceName: string;
  sourceVersion: string | null;
  startAt: string;
  endAt: string;
  value: number;
  unit: string;
  receivedAt: string;
  timezone: string;
  revision: number;
  deletedAtSource: Flag;
  provenance: string | null;
};

/** An activity the user entered by hand. */
export type ManualActivityRow = {
  id: string;
  ownerId: string;
  type: string;
  startAt: string;
  durationMinutes: number;
  distanceMeters: number | null;
  note: string | null;
  mergedWithSampleId: string | null;
  createdAt: string;
  revision: number;
};

/** One run of a catalogue workout. */
export type WorkoutSessionRow = {
  id: string;
  ownerId: string;
  workoutId: string;
  date: string;
  state: string;
  startedAt: string | null;
  endedAt: string | null;
  accumulatedMs: number;
  lastResumedAt: string | null;
  currentStepIndex: number;
  plannedUnits: number;
  completedUnits: number;
  confirmed: Flag;
  planned: Flag;
  difficulty: string | null;
  discomfortNote: string | null;
  sharedToFeed: Flag;
  revision: number;
  createdAt: string;
};

/** The mark of one step of a workout session (completed or skipped); one row per session and step. */
export type SessionStepRow = {
  id: string;
  sessionId: string;
  stepIndex: number;
  exerciseId: string;
  completed: Flag;
  skipped: Flag;
  at: string;
};

/** A meal of a day. */
export type MealRow = {
  id: string;
  ownerId: string;
  date: string;
  at: string;
  slot: MealSlot;
  title: string;
  photoUri: string | null;
  status: 'draft' | 'confirmed';
  estimateSource: string | null;
  shareMode: MealShareMode;
  note: string | null;
  revision: number;
  createdAt: string;
  confirmedAt: string | null;
  deletedAt: string | null;
};

/** One food or drink item of a meal. */
export type MealItemRow = {
  id: string;
  mealId: string;
  name: string;
  amount: number;
  unit: MealUnit;
  kcal: number | null;
  proteinG: number | null;
  carbsG: number | null;
  fatG: number | null;
  fiberG: number | null;
  waterMl: number | null;
  dataSource: MealDataSource;
  databaseId: string | null;
  isBeverage: Flag;
  edited: Flag;
};

/** One drink. */
export type BeverageEntryRow = {
  id: string;
  ownerId: string;
  date: string;
  at: string;
  volumeMl: number;
  beverageType: BeverageType;
  containerKind: string;
  containerLabelKey: string;
  containerVolumeMl: number;
  source: string;
  linkedMealItemId: string | null;
  deletedAt: string | null;
  revision: number;
};

/** A supplement or medication the owner takes. */
export type SupplementRow = {
  id: string;
  ownerId: string;
  name: string;
  timingKey: string;
  instruction: string | null;
  reminderTime: string | null;
  active: Flag;
  createdAt: string;
};

/** Whether a supplement was taken at one slot of a day; one row per owner, supplement, day and slot. */
export type SupplementLogRow = {
  id: string;
  ownerId: string;
  supplementId: string;
  date: string;
  slot: string;
  status: string;
  at: string;
  revision: number;
};

/** A logged night of sleep; one row per owner, day and source. */
export type SleepEntryRow = {
  id: string;
  ownerId: string;
  date: string;
  inBedAt: string | null;
  estimatedAsleepAt: string | null;
  wokeAt: string | null;
  awakenings: number | null;
  morningFeel: string | null;
  source: string;
  sourceId: string | null;
  durationMinutes: number | null;
  revision: number;
  createdAt: string;
};

/** One body measurement (weight among them). */
export type BodyMeasurementRow = {
  id: string;
  ownerId: string;
  kind: string;
  value: number;
  unit: string;
  measuredAt: string;
  note: string | null;
  revision: number;
};

/** One uploaded laboratory report. */
export type LabDocumentRow = {
  id: string;
  ownerId: string;
  fileUri: string | null;
  mimeType: string | null;
  sizeBytes: number | null;
  uploadedAt: string;
  sampledAt: string | null;
  labName: string | null;
  method: string | null;
  extractionSource: string | null;
  ownershipCheck: string | null;
  status: string;
  consentAt: string | null;
  version: number;
  isDemo: Flag;
};

/** One analyte value read from a laboratory report or entered by hand. */
export type LabResultRow = {
  id: string;
  ownerId: string;
  documentId: string | null;
  reportVersion: number | null;
  analyteId: string;
  rawName: string;
  sampledAt: string;
  originalValue: number;
  originalUnit: string;
  sign: string | null;
  normalizedValue: number | null;
  normalizedUnit: string | null;
  conversionBasis: string | null;
  referenceLow: number | null;
  referenceHigh: number | null;
  labFlag: string | null;
  labName: string | null;
  method: string | null;
  reviewStatus: string | null;
  confirmedAt: string | null;
  page: number | null;
};

/** One version of a goal of a domain (the steps target among them); rows with active 1 are in force. */
export type GoalVersionRow = {
  id: string;
  ownerId: string;
  domain: string;
  value: number | null;
  rangeLow: number | null;
  rangeHigh: number | null;
  unit: string | null;
  source: string | null;
  ruleSetId: string | null;
  ruleSetVersion: string | null;
  reviewStatus: string | null;
  status: string | null;
  explanationKey: string | null;
  inputSnapshot: unknown;
  active: Flag;
  effectiveFrom: string;
  createdAt: string;
};

/** A weekly standing and what changed in it. Reserved: no feature writes it. */
export type StandingRevisionRow = {
  id: string;
  ownerId: string;
  weekStart: string;
  version: number;
  reason: string;
  computedAt: string;
  standing: unknown;
  changeSummary: unknown;
};

/** An event of a group's feed. */
export type FeedEventRow = {
  id: string;
  groupId: string;
  actorId: string;
  actorName: string;
  actorAvatar: string | null;
  kind: string;
  title: string;
  body: string | null;
  photoUri: string | null;
  at: string;
  kudosCount: number;
  kudosByMe: Flag;
  isDemo: Flag;
};

/** Whether the owner shares one scope with the group; one row per owner and scope, under the id that shareGrantId builds. */
export type ShareGrantRow = {
  id: string;
  ownerId: string;
  groupId: string;
  scope: string;
  allowed: Flag;
  updatedAt: string;
};

/** A server operation queued on the phone. */
export type OutboxOperationRow = {
  id: string;
  ownerId: string;
  kind: string;
  payload: unknown;
  contentHash: string;
  localTime: string;
  utcTime: string;
  timezone: string;
  state: string;
  attempts: number;
  lastError: string | null;
  baseRevision: number | null;
  createdAt: string;
  updatedAt: string;
};

/** A marker that an entity was deleted. */
export type TombstoneRow = {
  id: string;
  entityId: string;
  entityType: string;
  ownerId: string;
  deletedAt: string;
  revision: number;
};

/** An AI job. Reserved: no feature writes it. */
export type AiJobRow = {
  id: string;
  ownerId: string;
  kind: string;
  state: string;
  inputRef: string | null;
  resultRef: string | null;
  provider: string | null;
  model: string | null;
  promptVersion: string | null;
  error: string | null;
  createdAt: string;
  finishedAt: string | null;
  isDemo: Flag;
};

/** A favourite food product. */
export type FoodFavoriteRow = {
  id: string;
  ownerId: string;
  product: unknown;
  defaultAmountG: number;
  createdAt: string;
  updatedAt: string;
};

/** A fixed meal: a named list of items. */
export type MealTemplateRow = {
  id: string;
  ownerId: string;
  title: string;
  items: unknown;
  createdAt: string;
  updatedAt: string;
};

/** How often and how lately a food product was used. */
export type FoodUsageRow = {
  id: string;
  ownerId: string;
  product: unknown;
  lastAmountG: number;
  useCount: number;
  lastUsedAt: string;
};

/** The folder a favourite product is filed in. */
export type FoodFavoriteFolderRow = {
  id: string;
  ownerId: string;
  productCode: string;
  folder: string;
  updatedAt: string;
};

/** One cigarette. */
export type CigaretteEntryRow = {
  id: string;
  ownerId: string;
  at: string;
  date: string;
  minuteOfDay: number;
  note: string | null;
  timezone: string;
  createdAt: string;
  deletedAt: string | null;
};

/** A day marked smoke-free; one row per owner and day. */
export type SmokeFreeDayRow = {
  id: string;
  ownerId: string;
  date: string;
  markedAt: string;
};

/** One measured night; one row per owner and day. */
export type SleepNightRow = {
  id: string;
  ownerId: string;
  date: string;
  inBedAt: string;
  asleepAt: string | null;
  wokeAt: string | null;
  timeInBedMinutes: number;
  asleepMinutes: number;
  sleepLatencyMinutes: number | null;
  awakenings: number;
  awakeAfterOnsetMinutes: number;
  efficiencyPercent: number | null;
  minutesLight: number;
  minutesDeep: number;
  minutesRem: number;
  minutesAwake: number;
  cycleCount: number;
  epochs: unknown;
  cycles: unknown;
  acousticRhythmWindows: unknown;
  audioAnalysis: unknown;
  source: string;
  timezone: string;
  createdAt: string;
  updatedAt: string;
  revision: number;
};

/** One sound event of a night, with its clip. */
export type NightSoundRow = {
  id: string;
  ownerId: string;
  date: string;
  kind: string;
  startAt: string;
  endAt: string;
  durationSeconds: number;
  peakDb: number;
  confidence: number;
  clipPath: string | null;
  expiresAt: string;
  createdAt: string;
};

/** One audio recording segment of a night. */
export type SleepRecordingRow = {
  id: string;
  ownerId: string;
  date: string;
  uri: string;
  startedAt: string;
  endedAt: string;
  expiresAt: string;
  createdAt: string;
};

/** The key-value table: settings and small JSON records under fixed or per-owner keys. */
export type AppMetaRow = {
  key: string;
  value: string;
  updatedAt: string;
};

export type TableRows = {
  profile: ProfileRow;
  personal_instruction: PersonalInstructionRow;
  group_member: GroupMemberRow;
  group_info: GroupInfoRow;
  day_plan: DayPlanRow;
  habit_log: HabitLogRow;
  health_sample: HealthSampleRow;
  manual_activity: ManualActivityRow;
  workout_session: WorkoutSessionRow;
  session_step: SessionStepRow;
  meal: MealRow;
  meal_item: MealItemRow;
  beverage_entry: BeverageEntryRow;
  supplement: SupplementRow;
  supplement_log: SupplementLogRow;
  sleep_entry: SleepEntryRow;
  body_measurement: BodyMeasurementRow;
  lab_document: LabDocumentRow;
  lab_result: LabResultRow;
  goal_version: GoalVersionRow;
  standing_revision: StandingRevisionRow;
  feed_event: FeedEventRow;
  share_grant: ShareGrantRow;
  outbox_operation: OutboxOperationRow;
  tombstone: TombstoneRow;
  ai_job: AiJobRow;
  food_favorite: FoodFavoriteRow;
  meal_template: MealTemplateRow;
  food_usage: FoodUsageRow;
  food_favorite_folder: FoodFavoriteFolderRow;
  cigarette_entry: CigaretteEntryRow;
  smoke_free_day: SmokeFreeDayRow;
  sleep_night: SleepNightRow;
  night_sound: NightSoundRow;
  sleep_recording: SleepRecordingRow;
  app_meta: AppMetaRow;
};

export type TableName = keyof TableRows;
