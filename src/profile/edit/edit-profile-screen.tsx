import { he } from '@/i18n/he';
import { SubScreenHeader } from '@/screen/headers';
import { useApp } from '@/screen/use-app';
import type { ProfileRow } from '@/store/tables/profile';
import { Banner, Button, Screen, ScrollIntoView, Stack, StateView, space } from '@/ui';
import { EnteredBodyMassIndex } from '../entered-body-mass-index';
import { DETAIL_WARNINGS } from '../personal-details';
import { DetailsSection } from './details-section';
import { PhotoCard } from './photo-card';
import { Questions } from './questions';
import { type EditError, type ProfileEditor, useProfileEditor } from './use-profile-editor';

/** Form for everything that the profile contains. */
export function EditProfileScreen() {
  const { profile } = useApp();
  return (
    <Screen>
      {profile ? (
        <Editor profile={profile} />
      ) : (
        <>
          <SubScreenHeader title={he.profile.editTitle} />
          <StateView state="loading" title={he.common.loading} />
        </>
      )}
    </Screen>
  );
}

function Editor({ profile }: { profile: ProfileRow }) {
  const editor = useProfileEditor(profile);
  return (
    <>
      <SubScreenHeader title={he.profile.editTitle} />
      <Stack gap={space.lg}>
        <PhotoCard editor={editor} />
        <DetailsSection editor={editor} />
        <Questions editor={editor} />
        <EnteredBodyMassIndex details={editor.draft} />
        <SaveButton editor={editor} />
      </Stack>
    </>
  );
}

function SaveButton({ editor }: { editor: ProfileEditor }) {
  const { common, profile } = he;
  const warnings: Record<EditError, string> = {
    displayName: profile.invalidName,
    ...DETAIL_WARNINGS,
    photo: profile.photoFailed,
    save: profile.saveFailed,
    'not-shown': profile.publicSaveFailed,
  };
  return (
    <Stack gap={space.sm}>
      {editor.error ? <Banner tone="warning" title={warnings[editor.error]} /> : null}
      <Button
        size="lg"
        label={common.save}
        loading={editor.isSaving}
        disabled={editor.isChoosing}
        onPress={editor.save}
      />
      {/* The warning pushes the button down. */}
      {editor.error ? <ScrollIntoView key={editor.error} /> : null}
    </Stack>
  );
}
