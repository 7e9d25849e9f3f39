import { expect, test } from 'vitest';
import { he } from '@/i18n/he';
import type { HealthStatus } from '@/steps/types';
import { CONNECTED_STATUS } from '@/testing/health-status';
import { stepSourcePresentation } from './step-source-presentation';

const { health, today } = he;
const connected = CONNECTED_STATUS;

test.each<{ when: string; status: HealthStatus | null; label: string; body: string }>([
  {
    when: 'the status is loading',
    status: null,
    label: today.stepsChecking,
    body: today.stepsSourceHelp,
  },
  {
    when: 'steps can be read',
    status: connected,
    label: health.connected,
    body: health.status.connected,
  },
  {
    when: 'only sleep can be read',
    status: { ...connected, grantedMetrics: ['sleepMinutes'] },
    label: today.stepsSourceUnavailable,
    body: health.status.connected,
  },
  {
    when: 'the permission is missing',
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
    when: 'Health Connect is not connected',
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
])('describes the source when $when', ({ status, label, body }) => {
  expect(stepSourcePresentation(status)).toMatchObject({ label, body });
});
