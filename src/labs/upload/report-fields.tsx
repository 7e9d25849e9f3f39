import { he } from '@/i18n/he';
import { AdaptiveGrid, LabelledField, space } from '@/ui';
import type { LabUpload } from './use-lab-upload';

/** The sample date and the laboratory's name. */
export function ReportFields({ upload }: { upload: LabUpload }) {
  const { labs } = he;
  const { draft, isSaving, write } = upload;
  return (
    <AdaptiveGrid minItemWidth={140} gap={space.md}>
      <LabelledField
        label={labs.sampledAt}
        placeholder={labs.datePlaceholder}
        keyboardType="phone-pad"
        value={draft.sampledAt}
        editable={!isSaving}
        onChangeText={(sampledAt) => write({ sampledAt })}
      />
      <LabelledField
        label={labs.labName}
        placeholder={labs.optionalField}
        value={draft.labName}
        editable={!isSaving}
        onChangeText={(labName) => write({ labName })}
      />
    </AdaptiveGrid>
  );
}
