import { beforeEach, expect, test, vi } from 'vitest';
import { savePublicDisplayProfile, setPublicDisplayProfileVisibility } from '@/api/profile';
import { files } from '@/platform/files';
import { pictures } from '@/platform/pictures';
import { publishLocalDisplayProfile, updateLocalDisplayProfile } from './display-profile';

vi.mock('@/api/profile', () => ({
  savePublicDisplayProfile: vi.fn(),
  setPublicDisplayProfileVisibility: vi.fn(),
}));
vi.mock('@/platform/files', () => ({ files: { size: vi.fn(), readBase64: vi.fn() } }));
vi.mock('@/platform/pictures', () => ({ pictures: { jpeg: vi.fn() } }));

const forDana = { expectedOwnerId: 'dana' };
const PHOTO = 'file:///documents/profile-photos/dana.jpg';
const JPEG = 'data:image/jpeg;base64,';

/** Base64 length of a re-encoded picture, by its width. */
let lengths: Record<number, number> = {};

beforeEach(() => {
  lengths = { 256: 40_000, 96: 4000, 72: 2000 };
  vi.mocked(files.size).mockResolvedValue(262_144);
  vi.mocked(files.readBase64).mockResolvedValue('as it is');
  vi.mocked(pictures.jpeg).mockImplementation(async (_, { width }) =>
    String(width).padEnd(lengths[width] ?? 0, '.'),
  );
});

const noPhotos = { avatarJpegBase64: null, avatarThumbJpegBase64: null };
const sent = (photo: string, thumbnail = '96') => ({
  avatarJpegBase64: expect.stringMatching(new RegExp(`^${photo}`)),
  avatarThumbJpegBase64: expect.stringMatching(new RegExp(`^${thumbnail}`)),
});

test.each([
  { when: 'there is none', avatarUri: null, body: {} },
  { when: 'it was removed', avatarUri: null, clearAvatar: true, body: noPhotos },
  { when: "it is the account's picture", avatarUri: 'https://example.com/dana', body: {} },
  { when: 'its file is missing', avatarUri: PHOTO, size: null, body: {} },
  { when: 'it just fits', avatarUri: PHOTO, clearAvatar: true, body: sent('as it is') },
  { when: 'it is one byte too large', avatarUri: PHOTO, size: 262_145, body: sent('256') },
  { when: 'it is text that just fits', avatarUri: JPEG + 'a'.repeat(349_530), body: sent('a') },
  {
    when: 'its first thumbnail is too large',
    avatarUri: PHOTO,
    lengths: { 96: 21_851, 72: 21_850 },
    body: sent('as it is', '72'),
  },
])('sends the right pictures when $when', async ({ avatarUri, clearAvatar, body, ...given }) => {
  if (given.size !== undefined) vi.mocked(files.size).mockResolvedValue(given.size);
  Object.assign(lengths, given.lengths);
  const profile = { ownerId: 'dana', displayName: 'דנה', avatarUri };

  await publishLocalDisplayProfile(profile, true, { clearAvatar });
  await updateLocalDisplayProfile(profile, { clearAvatar });

  expect(vi.mocked(savePublicDisplayProfile).mock.calls).toEqual([
    [{ displayName: 'דנה', visibleToGroups: true, ...body }, forDana],
    [{ displayName: 'דנה', ...body }, forDana],
  ]);
});

test.each([
  { what: 'photo', avatarUri: JPEG + 'a'.repeat(349_531) },
  { what: 'thumbnail', avatarUri: PHOTO, lengths: { 96: 21_851, 72: 21_851 } },
])(
  'fails when the $what is still too large after re-encoding',
  async ({ what, avatarUri, ...given }) => {
    Object.assign(lengths, given.lengths);

    await expect(
      publishLocalDisplayProfile({ ownerId: 'dana', displayName: 'דנה', avatarUri }, true),
    ).rejects.toThrow(`profile ${what} too large`);
    expect(savePublicDisplayProfile).not.toHaveBeenCalled();
  },
);

test('hides the profile without changing it, unless the photo was removed', async () => {
  const profile = { ownerId: 'dana', displayName: 'דנה', avatarUri: PHOTO };

  await publishLocalDisplayProfile(profile, false);
  expect(setPublicDisplayProfileVisibility).toHaveBeenCalledExactlyOnceWith(false, forDana);
  expect(savePublicDisplayProfile).not.toHaveBeenCalled();

  await publishLocalDisplayProfile(profile, false, { clearAvatar: true });
  expect(savePublicDisplayProfile).toHaveBeenCalledExactlyOnceWith(
    { displayName: 'דנה', visibleToGroups: false, ...noPhotos },
    forDana,
  );
});
