import { requireOptionalNativeModule } from 'expo';

export type RecorderStatus = {
  availability:
    | 'available'
    | 'disabled'
    | 'permission-required'
    | 'play-services-unavailable'
    | 'owner-mismatch'
    | 'unavailable';
  enabled: boolean;
  /** The phone really is recording. */
  subscriptionActive: boolean;
  ownerMatches: boolean;
  /** The zone in which days are kept; null while nothing is recorded. */
  timeZone: string | null;
  lastSyncAt: string | null;
};

/** Instants are ISO texts. A later `observedAt` marks a newer count of the same day. */
export type RecordedDay = {
  date: string;
  count: number;
  startAt: string;
  endAt: string;
  observedAt: string;
};

/** Records the phone's steps for one owner, also while the screen is off. */
export type StepRecorder = {
  getStatusAsync(ownerId: string): Promise<RecorderStatus>;
  /** Android 10 and later want the activity permission first. */
  startAsync(ownerId: string, timeZone: string): Promise<RecorderStatus>;
  /** Null stops every owner's recording. */
  stopAsync(ownerId: string | null): Promise<void>;
  forgetOwnerAsync(ownerId: string): Promise<void>;
  /** Days are "YYYY-MM-DD", both ends included. */
  readDaysAsync(
    ownerId: string,
    first: string,
    last: string,
    timeZone: string,
  ): Promise<RecordedDay[]>;
  /** Missing in the first builds. */
  readStepsWindowAsync?(
    ownerId: string,
    start: string,
    end: string,
    timeZone: string,
  ): Promise<number | null>;
};

/** Null in a build without the module. */
export const loadStepRecorder = () => requireOptionalNativeModule<StepRecorder>('OvraSteps');
