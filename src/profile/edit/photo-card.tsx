import { he } from '@/i18n/he';
import { Avatar, Button, Card, Row, Stack, space, Txt } from '@/ui';
import type { ProfileEditor } from './use-profile-editor';

export function PhotoCard({ editor }: { editor: ProfileEditor }) {
  const { profile, refresh } = he;
  const { draft, photo, isSaving, isChoosing } = editor;
  return (
    <Card>
      <Stack gap={space.md}>
        <Row gap={space.lg}>
          <Avatar size={72} name={draft.displayName || refresh.profile} uri={photo} />
          <Stack gap={space.sm} style={{ flex: 1 }}>
            <Button
              variant="secondary"
              label={profile.changePhoto}
              loading={isChoosing}
              disabled={isSaving}
              onPress={editor.choosePhoto}
            />
            <Button
              variant="ghost"
              label={profile.resetPhoto}
              disabled={isSaving || isChoosing}
              onPress={() => editor.change({ avatarUri: null, clearAvatar: true })}
            />
          </Stack>
        </Row>
        <Txt variant="caption" tone="muted">
          {profile.localPhotoHint}
        </Txt>
      </Stack>
    </Card>
  );
}
