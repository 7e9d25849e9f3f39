import { describe, expect, test } from 'vitest';
import {
  buildManualLabReport,
  type LabEntry,
  MAX_LAB_ATTACHMENT_BYTES,
  supportedLabAttachment,
} from './lab-report';

const today = '2026-10-05';

test.each([
  { name: 'scan', mimeType: 'IMAGE/PNG', is: 'png' },
  { name: 'Report.PDF', mimeType: '', is: 'pdf' },
  { name: 'scan.jpeg', mimeType: 'application/octet-stream', is: 'jpg' },
  { name: 'scan.JPG', mimeType: null, is: 'jpg' },
  { name: 'photo.jpg', mimeType: 'image/heic', is: 'type' },
  { name: 'scan', mimeType: null, is: 'type' },
  { name: 'a.pdf', mimeType: null, sizeBytes: MAX_LAB_ATTACHMENT_BYTES, is: 'pdf' },
  { name: 'a.pdf', mimeType: null, sizeBytes: 0, is: 'empty' },
  { name: 'a.txt', mimeType: null, sizeBytes: MAX_LAB_ATTACHMENT_BYTES + 1, is: 'size' },
])('$name of type $mimeType: $is', ({ name, mimeType, sizeBytes = null, is }) => {
  const check = supportedLabAttachment({ name, mimeType, sizeBytes });
  expect(check.ok ? check.extension : check.reason).toBe(is);
});

describe('a typed report', () => {
  const entry = (value: string, unit = 'mg/dL'): LabEntry => ({
    id: value,
    analyteId: 'glucose',
    value,
    unit,
  });
  const check = (entries: LabEntry[], sampledAt = '2026-10-02') => {
    const typed = { documentId: 'doc', ownerId: 'dana', uploadedAt: '', sampledAt, labName: ' ' };
    return buildManualLabReport({ ...typed, entries }, today);
  };

  test('keeps the values as typed, with the sign split off', () => {
    const result = check([entry(' < 0,5 ', ' mg/dL '), entry('-3')], ' 2026-10-02 ');
    expect(result).toMatchObject({
      ok: true,
      report: {
        sampledAt: '2026-10-02',
        labName: null,
        results: [
          { rawName: 'גלוקוז', rawValue: '0,5', sign: '<', rawUnit: 'mg/dL' },
          { rawValue: '-3', sign: null },
        ],
      },
    });
  });

  test.each([
    { entries: [], sampledAt: '', reason: undefined },
    { entries: [entry('95')], sampledAt: '2.10.2026', reason: 'date' },
    { entries: [entry('95'), entry(' ')], reason: 'value' },
    { entries: [], sampledAt: '2026-02-29', reason: 'date' },
    { entries: [], sampledAt: '02-10-2026', reason: 'date' },
    { entries: [entry('95')], sampledAt: '', reason: 'date' },
    { entries: [entry('95')], sampledAt: '2026-10-06', reason: 'date' },
    { entries: [entry('95')], sampledAt: '1026-10-02', reason: 'date' },
    { entries: [entry('1,000')], reason: 'ambiguous' },
    { entries: [entry('12.5.1', ' ')], reason: 'value' },
    { entries: [entry('<')], reason: 'value' },
    { entries: [entry('95'), entry('96', ' ')], reason: 'unit' },
  ])('of $entries on "$sampledAt" has a wrong $reason', ({ entries, sampledAt, reason }) => {
    expect(check(entries, sampledAt)).toMatchObject(reason ? { ok: false, reason } : { ok: true });
  });
});
