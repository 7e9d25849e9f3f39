export type HealthRecordType =
  'Steps' | 'ExerciseSession' | 'Distance' | 'ActiveCaloriesBurned' | 'SleepSession';

/** The last one allows reading while the application is in the background. */
export type HealthPermission = HealthRecordType | 'BackgroundAccessPermission';

export type HealthPeriod = { start: Date; end: Date };

/** Steps that several applications recorded at the same time count once. */
type CountedSteps = {
  count: number;
  /** Package names of the applications that recorded them. */
  origins: string[];
};

/** Instants are ISO strings. */
export type HealthRecord = {
  id: string | null;
  origin: string | null;
  version: number | null;
  startAt: string | null;
  endAt: string | null;
  /** Steps, metres or kilocalories; null for sessions. */
  amount: number | null;
};

/** Android's shared health data. Every operation may reject. */
export type HealthConnectClient = {
  /** False if Health Connect is missing or needs an update. */
  isInstalled(): Promise<boolean>;
  grantedPermissions(): Promise<HealthPermission[]>;
  /** Requests read access; resolves with everything that is granted afterwards. */
  requestPermissions(types: readonly HealthRecordType[]): Promise<HealthPermission[]>;
  /** The count is null if nothing was recorded. */
  countSteps(period: HealthPeriod): Promise<{ count: number | null }>;
  /** Steps by the local day "YYYY-MM-DD" on which they were walked, also in another time zone. */
  countStepsByDay(period: HealthPeriod): Promise<(CountedSteps & { date: string })[]>;
  /** One page of records, the earliest first, and the token of the next page. */
  readRecords(
    type: HealthRecordType,
    period: HealthPeriod,
    page?: string,
  ): Promise<{ records: HealthRecord[]; nextPage?: string }>;
  revokePermissions(): Promise<void>;
};

export type HealthConnect = {
  /** Null in a build without the native module. */
  load(): Promise<HealthConnectClient | null>;
};
