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
  /** Whether the phone is recording at the moment. */
  subscriptionActive: boolean;
  ownerMatches: boolean;
  /** Time zone of the recording; null without one. */
  timeZone: string | null;
  lastSyncAt: string | null;
};

/** Instants are ISO texts. Of two counts of a day, the one with the later `observedAt` is newer. */
export type RecordedDay = {
  date: string;
  count: number;
  startAt: string;
  endAt: string;
  observedAt: string;
};

/** Native module that records the phone's steps for one owner, also while the screen is off. */
export type StepRecorder = {
  getStatusAsync(ownerId: string): Promise<RecorderStatus>;
  /** Needs the activity permission from Android 10 on. */
  startAsync(ownerId: string, timeZone: string): Promise<RecorderStatus>;
  /** Null stops every owner's recording. */
  stopAsync(ownerId: string | null): Promise<void>;
  forgetOwnerAsync(ownerId: string): Promise<void>;
  /**
   * Days are "YYYY-MM-DD", both ends included. Steps that were taken in another time zone keep the day
   * they had there.
   */
  readDaysAsync(
    ownerId: string,
    first: string,
    last: string,
    timeZone: string,
  ): Promise<RecordedDay[]>;
  /** Missing in older builds. */
  readStepsWindowAsync?(
    ownerId: string,
    start: string,
    end: string,
    timeZone: string,
  ): Promise<number | null>;
};

/** Null in a build without the module. */
export const loadStepRecorder = () => requireOptionalNativeModule<StepRecorder>('OvraSteps');
