import type { TABLES } from './schema';

type AnyTable = (typeof TABLES)[number];

/** What a row of each table holds. The database itself lets any column be null. */
export type TableRows = {
  [Table in AnyTable as Table['name']]: NonNullable<Table['row']>;
};

export type TableName = keyof TableRows;

export type ProfileRow = TableRows['profile'];
export type PersonalInstructionRow = TableRows['personal_instruction'];
export type GroupMemberRow = TableRows['group_member'];
export type GroupInfoRow = TableRows['group_info'];
export type DayPlanRow = TableRows['day_plan'];
export type HabitLogRow = TableRows['habit_log'];
export type HealthSampleRow = TableRows['health_sample'];
export type ManualActivityRow = TableRows['manual_activity'];
export type WorkoutSessionRow = TableRows['workout_session'];
export type SessionStepRow = TableRows['session_step'];
export type MealRow = TableRows['meal'];
export type MealItemRow = TableRows['meal_item'];
export type BeverageEntryRow = TableRows['beverage_entry'];
export type SupplementRow = TableRows['supplement'];
export type SupplementLogRow = TableRows['supplement_log'];
export type SleepEntryRow = TableRows['sleep_entry'];
export type BodyMeasurementRow = TableRows['body_measurement'];
export type LabDocumentRow = TableRows['lab_document'];
export type LabResultRow = TableRows['lab_result'];
export type GoalVersionRow = TableRows['goal_version'];
export type StandingRevisionRow = TableRows['standing_revision'];
export type FeedEventRow = TableRows['feed_event'];
export type ShareGrantRow = TableRows['share_grant'];
export type OutboxOperationRow = TableRows['outbox_operation'];
export type TombstoneRow = TableRows['tombstone'];
export type AiJobRow = TableRows['ai_job'];
export type FoodFavoriteRow = TableRows['food_favorite'];
export type MealTemplateRow = TableRows['meal_template'];
export type FoodUsageRow = TableRows['food_usage'];
export type FoodFavoriteFolderRow = TableRows['food_favorite_folder'];
export type CigaretteEntryRow = TableRows['cigarette_entry'];
export type SmokeFreeDayRow = TableRows['smoke_free_day'];
export type SleepNightRow = TableRows['sleep_night'];
export type NightSoundRow = TableRows['night_sound'];
export type SleepRecordingRow = TableRows['sleep_recording'];
export type AppMetaRow = TableRows['app_meta'];
