import { expect, test } from 'vitest';
import { newLabDraft, withAttachment, withNextSign, withNumber, withReading } from './lab-draft';

const photo = { uri: 'file:///phone/cache/a', name: 'a.jpg', mimeType: null, sizeBytes: 9 };
const glucose = { analyteId: 'glucose', value: '96', unit: 'mg/dL' } as const;
const ferritin = { analyteId: 'ferritin', value: '48', unit: 'ng/mL' } as const;
const typed = { ...glucose, id: 'typed' };

test('extracted values are added to typed ones, and removed with their document', () => {
  const written = { ...newLabDraft(), entries: [typed], consentAt: 'now' };
  const read = withReading(withAttachment(written, photo), {
    sampledAt: '2026-10-02',
    results: [glucose, ferritin],
  });
  expect(read.entries).toMatchObject([typed, ferritin]);
  expect(read.sampledAt).toBe('2026-10-02');

  const corrected = {
    ...read,
    consentAt: 'now',
    entries: read.entries.map((entry) => ({ ...entry, value: '4.8' })),
  };
  const other = withAttachment(corrected, { ...photo, name: 'b.jpg' });
  expect(other).toMatchObject({ entries: [{ id: 'typed' }], sampledAt: '', consentAt: null });
});

test('a typed date is kept when a document is read and removed', () => {
  const draft = { ...newLabDraft(), sampledAt: '2026-09-01' };
  const read = withReading(draft, { sampledAt: '2026-10-02', results: [] });
  expect(read.sampledAt).toBe('2026-09-01');
  expect(withAttachment(read, null).sampledAt).toBe('2026-09-01');
});

test('a value keeps its sign while its number is typed', () => {
  expect(withNumber('>6', '60')).toBe('>60');
  expect(withNumber('>60', '<60')).toBe('<60');
  expect(withNumber('', '<')).toBe('<');
  expect(['60', '< 60', '>60'].map(withNextSign)).toEqual(['<60', '>60', '60']);
});
