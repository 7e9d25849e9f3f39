export type HealthRecordType =
  'Steps' | 'ExerciseSession' | 'Distance' | 'ActiveCaloriesBurned' | 'SleepSession';

/** What may be read; the last one allows it without a screen too. */
export type HealthPermission = HealthRecordType | 'BackgroundAccessPermission';

export type HealthPeriod = { start: Date; end: Date };

/** Steps that several applications recorded at the same time are counted once. */
type CountedSteps = {
  count: number;
  /** Package names of the applications that recorded them. */
  origins: string[];
};

/** Instants are ISO texts. What a record does not say is null. */
export type HealthRecord = {
  id: string | null;
  origin: string | null;
  version: number | null;
  startAt: string | null;
  endAt: string | null;
  /** Steps, metres or kilocalories; a session has only its time. */
  amount: number | null;
};

/** The phone's shared health record. Every operation may reject. */
export type HealthConnectClient = {
  /** False while the phone lacks Health Connect, or has one that is too old. */
  isInstalled(): Promise<boolean>;
  grantedPermissions(): Promise<HealthPermission[]>;
  /** Asks for reading; resolves with everything that is granted afterwards. */
  requestPermissions(types: readonly HealthRecordType[]): Promise<HealthPermission[]>;
  countSteps(period: HealthPeriod): Promise<CountedSteps>;
  /** One page of records, the earliest first, and where the next one begins. */
  readRecords(
    type: HealthRecordType,
    period: HealthPeriod,
    page?: string,
  ): Promise<{ records: HealthRecord[]; nextPage?: string }>;
  /** Gives all permissions back. */
  revokePermissions(): Promise<void>;
};

export type HealthConnect = {
  /** Null when this build lacks it. */
  load(): Promise<HealthConnectClient | null>;
};
