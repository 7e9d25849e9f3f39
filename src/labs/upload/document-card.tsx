import { StyleSheet } from 'react-native';
import { he } from '@/i18n/he';
import { StoredImage } from '@/platform/stored-image';
import {
  Badge,
  Banner,
  Button,
  CameraIcon,
  Card,
  LabIcon,
  Row,
  radius,
  ScrollIntoView,
  Stack,
  Txt,
  useTheme,
} from '@/ui';
import { pictureOf } from '../lab-report';
import type { LabUpload } from './use-lab-upload';

/** Attaches a photo or file of the report. */
export function DocumentCard({ upload }: { upload: LabUpload }) {
  const { labs } = he;
  const { colors } = useTheme();
  const { draft, chooseProblem } = upload;
  return (
    <Card>
      <Stack>
        <Row>
          <LabIcon color={colors.domainLabs} />
          <Txt variant="h3" weight="bold" style={styles.shrinking}>
            {labs.documentTitle}
          </Txt>
        </Row>
        <Choice upload={upload} />
        {draft.attachment ? <Attachment upload={upload} /> : null}
        {chooseProblem ? (
          <ScrollIntoView key={chooseProblem}>
            <Banner tone="warning" title={chooseProblem} />
          </ScrollIntoView>
        ) : null}
      </Stack>
    </Card>
  );
}

function Choice({ upload }: { upload: LabUpload }) {
  const { labs } = he;
  const { colors } = useTheme();
  const { draft, isBusy, choose } = upload;
  // Once there is a document, replacing it is not the primary action.
  const [variant, color] = draft.attachment
    ? (['secondary', colors.text] as const)
    : (['primary', colors.onAction] as const);
  return (
    <>
      <Txt variant="bodySm" tone="muted">
        {labs.documentHint}
      </Txt>
      <Button
        variant="secondary"
        label={labs.pickDocument}
        disabled={isBusy}
        onPress={() => choose('files')}
      />
      <Button
        variant={variant}
        icon={<CameraIcon color={color} />}
        label={labs.captureDocument}
        disabled={isBusy}
        onPress={() => choose('camera')}
      />
    </>
  );
}

function Attachment({ upload }: { upload: LabUpload }) {
  const { labs } = he;
  const { colors } = useTheme();
  const { draft, isBusy, removeAttachment } = upload;
  const { attachment, consentAt, reading } = draft;
  if (!attachment) return null;
  const picture = pictureOf(attachment);
  return (
    <>
      <Row wrap justify="space-between">
        <Txt weight="medium" numberOfLines={1} style={styles.shrinking}>
          {attachment.name}
        </Txt>
        {reading ? <Badge label={labs.aiSent} /> : null}
        {consentAt ? null : <Badge tone="success" label={labs.localUntilConsent} />}
      </Row>
      {picture ? (
        <StoredImage
          uri={picture}
          resizeMode="contain"
          accessibilityLabel={labs.documentPreview}
          style={[styles.preview, { backgroundColor: colors.surfaceAlt }]}
        />
      ) : null}
      <Button
        variant="ghost"
        label={labs.removeDocument}
        disabled={isBusy}
        onPress={removeAttachment}
      />
    </>
  );
}

const styles = StyleSheet.create({
  shrinking: { flexShrink: 1 },
  preview: { width: '100%', height: 220, borderRadius: radius.md },
});
