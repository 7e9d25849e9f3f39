import type { AndroidStepSource } from '@/store/settings';
import type { HealthAdapter } from '../types';
import { AndroidPedometerAdapter } from './android-pedometer-adapter';
import { DemoHealthAdapter } from './demo-adapter';
import { HealthConnectAdapter } from './health-connect-adapter';

type Options = { ownerId: string; timeZone: string; androidSource: AndroidStepSource };

export function createHealthAdapter(mode: 'demo' | 'auto', options: Options): HealthAdapter {
  if (mode === 'demo') return new DemoHealthAdapter();
  return options.androidSource === 'phone'
    ? new AndroidPedometerAdapter(options.ownerId, options.timeZone)
    : new HealthConnectAdapter();
}
