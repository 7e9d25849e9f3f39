import { useLocalSearchParams } from 'expo-router';
import { StyleSheet } from 'react-native';
import { formatDate } from '@/i18n/format';
import { he } from '@/i18n/he';
import { SubScreenHeader } from '@/screen/headers';
import { MissingData } from '@/screen/missing-data';
import { useApp } from '@/screen/use-app';
import { useAsyncData } from '@/screen/use-async-data';
import { Screen, space } from '@/ui';
import { DocumentPane } from '../document-pane';

/** A report that was photographed, to be read again or shown to a doctor. */
export function LabDocumentScreen() {
  const { session, store } = useApp();
  const { labs, uiJournal } = he;
  const { documentId } = useLocalSearchParams<{ documentId: string }>();
  const reading = useAsyncData(async () => {
    const document = await store.get('lab_document', documentId);
    if (document?.ownerId !== session.ownerId || !document.fileUri) throw new Error('No document');
    return { uri: document.fileUri, sampledAt: document.sampledAt };
  }, [documentId]);
  const { data } = reading;
  return (
    <Screen scroll={false} contentStyle={styles.fill}>
      <SubScreenHeader
        title={labs.attachedImage}
        subtitle={data?.sampledAt ? formatDate(data.sampledAt) : undefined}
      />
      {data ? (
        <DocumentPane uri={data.uri} isWhole />
      ) : (
        <MissingData reading={reading} title={uiJournal.loadFailed} />
      )}
    </Screen>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1, paddingBottom: space.lg } });
