import { useRouter } from 'expo-router';
import { useState } from 'react';
import { Image, StyleSheet } from 'react-native';
import type { MemberRecord } from '@/api/group-schemas';
import { he } from '@/i18n/he';
import { useApp } from '@/screen/use-app';
import { Badge, Button, Pressable, Row, radius, Stack, space, Txt, useTheme } from '@/ui';
import { MealPhotoViewer } from './meal-photo-viewer';
import { visibleMemberMealPhotos } from './member-shares';

type GroupMealPhotosProps = {
  member: MemberRecord;
  /** Also explains the photos, and why there are none. */
  detailed?: boolean;
};

/** The meal photos that a member shares today. */
export function GroupMealPhotos({ member, detailed = false }: GroupMealPhotosProps) {
  const { session, today } = useApp();
  const { sharing } = he.groups;
  const [openMeal, setOpenMeal] = useState<string | null>(null);
  const photos = visibleMemberMealPhotos(member, today);
  const isOwn = member.userId === session.ownerId;
  if (!detailed && !isOwn && photos.length === 0) return null;
  return (
    <Stack>
      {detailed || isOwn ? <Txt weight="bold">{sharing.mealPhotosTitle}</Txt> : null}
      {photos.length > 0 ? (
        <Row wrap>
          {photos.map(({ mealId, thumbnailDataUri }, index) => (
            <PhotoTile
              key={mealId}
              testID={`group-meal-photo-${member.userId}-${mealId}`}
              position={index + 1}
              uri={thumbnailDataUri}
              onOpen={() => setOpenMeal(mealId)}
            />
          ))}
        </Row>
      ) : (
        <NoPhotos member={member} isOwn={isOwn} />
      )}
      {isOwn ? <OwnPhotoLinks /> : null}
      {detailed ? (
        <Txt variant="caption" tone="muted">
          {sharing.mealPhotosBody}
        </Txt>
      ) : null}
      <MealPhotoViewer
        uri={photos.find(({ mealId }) => mealId === openMeal)?.thumbnailDataUri ?? null}
        onClose={() => setOpenMeal(null)}
      />
    </Stack>
  );
}

type PhotoTileProps = { uri: string; position: number; testID: string; onOpen: () => void };

function PhotoTile({ uri, position, testID, onOpen }: PhotoTileProps) {
  const { groups } = he;
  const { colors } = useTheme();
  const [broken, setBroken] = useState(false);
  return (
    <Pressable
      role="button"
      aria-label={`${groups.photoOpen} ${position}`}
      onPress={onOpen}
      style={({ pressed }) => [
        styles.tile,
        broken && styles.broken,
        { backgroundColor: colors.surfaceAlt },
        pressed && styles.pressed,
      ]}
    >
      {broken ? (
        <Txt variant="caption" tone="muted">
          {groups.photoUnavailable}
        </Txt>
      ) : (
        <Image
          testID={testID}
          accessibilityLabel={groups.sharing.mealPhotosTitle}
          source={{ uri }}
          resizeMode="cover"
          onError={() => setBroken(true)}
          style={styles.photo}
        />
      )}
    </Pressable>
  );
}

function NoPhotos({ member, isOwn }: { member: MemberRecord; isOwn: boolean }) {
  const { sharing } = he.groups;
  const showsMeals = member.sharing?.visibility.meals === true;
  if (isOwn) {
    return (
      <Txt variant="bodySm" tone="muted" testID="group-own-meal-photos-empty">
        {showsMeals ? sharing.mealPhotosOwnEmpty : sharing.mealPhotosGroupHidden}
      </Txt>
    );
  }
  if (showsMeals && member.mealPhotos?.visible) {
    return (
      <Txt variant="bodySm" tone="muted">
        {sharing.mealPhotosNoData}
      </Txt>
    );
  }
  return (
    <Row>
      <Badge label={sharing.mealPhotosHidden} />
    </Row>
  );
}

/** Links to the journal, where photos are chosen, and to the privacy settings. */
function OwnPhotoLinks() {
  const { sharing } = he.groups;
  const router = useRouter();
  return (
    <Row wrap>
      <Button
        variant="ghost"
        fullWidth={false}
        testID="group-own-meal-photos-choose"
        label={sharing.mealPhotosChoose}
        onPress={() => router.push('/journal')}
      />
      <Button
        variant="ghost"
        fullWidth={false}
        testID="group-own-meal-photos-settings"
        label={sharing.mealPhotosSettings}
        onPress={() => router.push('/settings/privacy')}
      />
    </Row>
  );
}

const styles = StyleSheet.create({
  tile: { width: 76, height: 76, borderRadius: radius.md, overflow: 'hidden' },
  broken: { width: '100%', height: undefined, minHeight: 76, padding: space.sm },
  photo: { width: '100%', height: '100%' },
  pressed: { opacity: 0.65 },
});
