import { useRouter } from 'expo-router';
import { StyleSheet } from 'react-native';
import { he } from '@/i18n/he';
import { Button, Card, InsightsIcon, Row, space, Txt } from '@/ui';

export function InsightsCard() {
  const { common, insights } = he;
  const router = useRouter();
  return (
    <Card>
      <Row gap={space.md}>
        <InsightsIcon size={22} />
        <Txt variant="h3" weight="bold" style={styles.title}>
          {insights.title}
        </Txt>
        <Button
          variant="secondary"
          fullWidth={false}
          label={common.more}
          accessibilityLabel={`${common.more}: ${insights.title}`}
          onPress={() => router.push('/insights')}
        />
      </Row>
    </Card>
  );
}

const styles = StyleSheet.create({ title: { flex: 1 } });
