import { ScrollView, StyleSheet } from 'react-native';
import { he } from '@/i18n/he';
import { useBackButton } from '@/platform/back-button/use-back-button';
import { SubScreenHeader } from '@/screen/headers';
import { Screen, Stack, space } from '@/ui';
import { DocumentPane } from '../document-pane';
import { pictureOf } from '../lab-report';
import { EntryList } from './entry-list';
import { ReportFields } from './report-fields';
import { SaveButton } from './save-button';
import type { LabUpload } from './use-lab-upload';

/** The document and the values that were read from it, side by side. */
export function ReviewView({ upload }: { upload: LabUpload }) {
  const { labs } = he;
  const picture = pictureOf(upload.draft.attachment);
  const close = () => upload.showReview(false);
  useBackButton(true, close);
  return (
    <Screen scroll={false} contentStyle={styles.fill}>
      <SubScreenHeader title={labs.reviewTitle} subtitle={labs.reviewBody} onBack={close} />
      {picture ? <DocumentPane uri={picture} /> : null}
      <ScrollView style={styles.values} keyboardShouldPersistTaps="handled">
        <Stack gap={space.xl} style={styles.page}>
          <EntryList upload={upload} />
          <ReportFields upload={upload} />
          <SaveButton upload={upload} />
        </Stack>
      </ScrollView>
    </Screen>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1, paddingTop: space.sm, paddingBottom: 0 },
  values: { flexGrow: 1, flexShrink: 1, flexBasis: 0, minHeight: 200, marginHorizontal: -space.lg },
  page: { paddingHorizontal: space.lg, paddingTop: space.lg, paddingBottom: space.xxl },
});
