import { StyleSheet } from 'react-native';
import { he } from '@/i18n/he';
import { StoredImage } from '@/platform/stored-image';
import { Card, Chip, Row, radius, SectionHeader, Stack, space, Txt } from '@/ui';
import { GroupPhotoPermission } from '../../photos/group-photo-permission';
import { FixedMealChoice } from '../fixed-meal-choice';
import type { MealCapture } from '../use-meal-capture';
import type { MealSaving } from '../use-meal-saving';

type ShareProps = { capture: MealCapture; saving: MealSaving };

export function Share({ capture, saving }: ShareProps) {
  const { photo } = capture;
  const { meal } = he;
  return (
    <>
      <Audience saving={saving} />
      {photo && saving.isShared ? (
        <Stack gap={space.sm}>
          <SectionHeader title={meal.sharePreview} />
          <Preview photo={photo} title={saving.title} />
        </Stack>
      ) : null}
      <FixedMealChoice saving={saving} />
    </>
  );
}

/** Who will see the photo. */
function Audience({ saving }: Pick<ShareProps, 'saving'>) {
  const { meal } = he;
  const { isShared, share, isSaving } = saving;
  return (
    <Card style={styles.card}>
      <Stack>
        <Row wrap>
          <Chip label={meal.sharePrivate} selected={!isShared} onPress={() => share(false)} />
          <Chip label={meal.sharePhotoOnly} selected={isShared} onPress={() => share(true)} />
        </Row>
        {isShared ? (
          <GroupPhotoPermission disabled={isSaving} />
        ) : (
          <Txt variant="bodySm" tone="muted">
            {meal.photoStaysPrivate}
          </Txt>
        )}
      </Stack>
    </Card>
  );
}

function Preview({ photo, title }: { photo: string; title: string }) {
  const { meal, privacy } = he;
  return (
    <Card style={styles.card}>
      <Stack gap={space.sm}>
        <Row gap={space.md}>
          <StoredImage
            uri={photo}
            aria-label={meal.editPhotoLabel}
            resizeMode="cover"
            style={styles.thumbnail}
          />
          <Txt weight="bold" style={styles.title}>
            {title}
          </Txt>
        </Row>
        <Txt variant="caption" tone="muted">
          {privacy.screenshotNote}
        </Txt>
      </Stack>
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { padding: space.lg },
  thumbnail: { width: 96, height: 96, borderRadius: radius.md },
  title: { flex: 1, minWidth: 0 },
});
