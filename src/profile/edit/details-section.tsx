import { View } from 'react-native';
import { he } from '@/i18n/he';
import { Card, LabelledField, Row, SectionHeader, Stack, space } from '@/ui';
import { DetailFields } from '../detail-fields';
import type { ProfileEditor } from './use-profile-editor';

export function DetailsSection({ editor: { draft, change } }: { editor: ProfileEditor }) {
  const { onboarding, profile } = he;
  return (
    <View>
      <SectionHeader title={profile.personalDetails} />
      <Card>
        <Stack gap={space.lg}>
          <Row>
            <LabelledField
              label={onboarding.namePlaceholder}
              value={draft.displayName}
              onChangeText={(displayName) => change({ displayName })}
              autoCapitalize="words"
              autoComplete="given-name"
            />
          </Row>
          <DetailFields details={draft} onChange={change} />
        </Stack>
      </Card>
    </View>
  );
}
