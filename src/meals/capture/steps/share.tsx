import { StyleSheet } from 'react-native';
import { he } from '@/i18n/he';
import { StoredImage } from '@/platform/stored-image';
import {
  Banner,
  Button,
  Card,
  Chip,
  ChoiceMark,
  Row,
  radius,
  SectionHeader,
  Stack,
  space,
  Txt,
} from '@/ui';
import { MealGroupPhotoPermission } from '../../photos/meal-group-photo-permission';
import type { MealCapture } from '../use-meal-capture';
import type { MealSaving } from '../use-meal-saving';

type ShareProps = { capture: MealCapture; saving: MealSaving };

export function Share({ capture, saving }: ShareProps) {
  const { common, foodLibrary, meal } = he;
  return (
    <>
      <Audience photo={capture.photo} saving={saving} />
      <Stack gap={space.sm}>
        <SectionHeader title={meal.sharePreview} />
        <Preview photo={capture.photo} saving={saving} />
      </Stack>
      {saving.hasFailed ? (
        <Banner tone="danger" title={meal.editSaveFailedTitle} body={meal.editSaveFailedBody} />
      ) : null}
      <Row>
        <Chip
          label={foodLibrary.saveWithTemplate}
          selected={saving.alsoFixed}
          icon={<ChoiceMark role="checkbox" selected={saving.alsoFixed} />}
          onPress={saving.toggleAlsoFixed}
        />
      </Row>
      <Button
        size="lg"
        label={meal.confirmAndSave}
        loading={saving.isSaving}
        disabled={!saving.canSave}
        onPress={saving.saveCapturedMeal}
      />
      <Button
        variant="ghost"
        label={common.back}
        disabled={saving.isSaving}
        onPress={() => capture.goTo('review')}
      />
    </>
  );
}

type PartProps = { photo: string | null; saving: MealSaving };

/** Chooses whether groups see the photo. */
function Audience({ photo, saving }: PartProps) {
  const { meal } = he;
  const { isShared, setShared, isSaving } = saving;
  return (
    <Card style={styles.card}>
      <Stack>
        <Row wrap>
          <Chip label={meal.sharePrivate} selected={!isShared} onPress={() => setShared(false)} />
          {photo ? (
            <Chip label={meal.sharePhotoOnly} selected={isShared} onPress={() => setShared(true)} />
          ) : null}
        </Row>
        {photo ? null : (
          <Txt variant="bodySm" tone="muted">
            {meal.sharePhotoUnavailable}
          </Txt>
        )}
        {isShared ? <MealGroupPhotoPermission disabled={isSaving} /> : null}
      </Stack>
    </Card>
  );
}

function Preview({ photo, saving }: PartProps) {
  const { meal, privacy } = he;
  return (
    <Card style={styles.card}>
      <Stack gap={space.sm}>
        {photo && saving.isShared ? (
          <Row gap={space.md}>
            <StoredImage
              uri={photo}
              aria-label={meal.editPhotoLabel}
              resizeMode="cover"
              style={styles.thumbnail}
            />
            <Stack gap={0} style={styles.texts}>
              <Txt weight="bold">{saving.title}</Txt>
              <Txt variant="bodySm" tone="muted">
                {meal.sharePhotoOnly}
              </Txt>
            </Stack>
          </Row>
        ) : (
          <Txt variant="bodySm" tone="muted">
            {privacy.defaultPrivate}
          </Txt>
        )}
        <Txt variant="caption" tone="faint">
          {privacy.screenshotNote}
        </Txt>
      </Stack>
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { padding: space.lg },
  thumbnail: { width: 96, height: 96, borderRadius: radius.md },
  texts: { flex: 1, minWidth: 0 },
});
