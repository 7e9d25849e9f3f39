import { useRouter } from 'expo-router';
import { View } from 'react-native';
import { he } from '@/i18n/he';
import { Card, Divider, HeartIcon, InsightsIcon, ListRow, SectionHeader } from '@/ui';

export function ProgressLinks() {
  const { goals, insights, uxRefresh, weightTracking } = he;
  const router = useRouter();
  return (
    <View>
      <SectionHeader title={uxRefresh.profileProgressTitle} />
      <Card>
        <ListRow
          title={insights.title}
          subtitle={uxRefresh.profileInsightsBody}
          leading={<InsightsIcon size={22} />}
          onPress={() => router.push('/insights')}
        />
        <Divider />
        <ListRow
          title={weightTracking.title}
          subtitle={uxRefresh.profileWeightBody}
          leading={<HeartIcon size={22} />}
          onPress={() => router.push('/weight')}
        />
        <Divider />
        <ListRow
          title={goals.title}
          subtitle={uxRefresh.profileGoalsBody}
          onPress={() => router.push('/profile/goals')}
        />
      </Card>
    </View>
  );
}
