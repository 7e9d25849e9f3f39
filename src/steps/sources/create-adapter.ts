/*
 * Picks the source of health samples: invented ones in demo mode, otherwise the phone's recorder
 * or Health Connect, as the settings say.
 */
import type { AndroidStepSource } from '@/store/settings';
import type { HealthAdapter } from '../types';
import { DemoHealthAdapter } from './demo-adapter';
import { HealthConnectAdapter } from './health-connect-adapter';
import { StepRecorderAdapter } from './step-recorder-adapter';

type Options = { ownerId: string; timeZone: string; androidSource: AndroidStepSource };

export function createHealthAdapter(mode: 'demo' | 'auto', options: Options): HealthAdapter {
  if (mode === 'demo') return new DemoHealthAdapter();
  // Each source other than 'phone' leads to Health Connect, which needs no owner here.
  return options.androidSource === 'phone'
    ? new StepRecorderAdapter(options.ownerId, options.timeZone)
    : new HealthConnectAdapter();
}
