import { expect, test } from 'vitest';
import { he } from '@/i18n/he';
import type { HealthStatus } from '@/steps/types';
import { stepSourcePresentation } from './step-source-presentation';

const { health, today } = he;
const connected: HealthStatus = {
  adapterId: 'health-connect',
  isLiveConnection: true,
  availability: 'available',
  permissions: 'granted',
  grantedMetrics: ['steps'],
  lastSyncAt: null,
  noteKey: 'health.status.connected',
};

test.each<{ when: string; status: HealthStatus | null; label: string; body: string }>([
  {
    when: 'nothing has answered yet',
    status: null,
    label: today.stepsChecking,
    body: today.stepsSourceHelp,
  },
  {
    when: 'steps are read',
    status: connected,
    label: health.connected,
    body: health.status.connected,
  },
  {
    when: 'only sleep is read',
    status: { ...connected, grantedMetrics: ['sleepMinutes'] },
    label: today.stepsSourceUnavailable,
    body: health.status.connected,
  },
  {
    when: 'somebody still has to allow it',
    status: {
      ...connected,
      isLiveConnection: false,
      availability: 'needs-permission',
      noteKey: 'health.status.androidRecorderPermission',
    },
    label: health.needsPermissionShort,
    body: health.status.androidRecorderPermission,
  },
  {
    when: 'Health Connect is there, and may not be read yet',
    status: {
      ...connected,
      isLiveConnection: false,
      grantedMetrics: [],
      noteKey: 'health.status.needsPermission',
    },
    label: today.stepsSourceUnavailable,
    body: health.status.needsPermission,
  },
  {
    when: 'the note has no text',
    status: { ...connected, noteKey: 'health.status.toString' },
    label: health.connected,
    body: today.stepsSourceHelp,
  },
])('the source while $when', ({ status, label, body }) => {
  expect(stepSourcePresentation(status)).toMatchObject({ label, body });
});
