import { he } from '@/i18n/he';
import { Chip, Row } from '@/ui';

const SECTIONS = ['today', 'sharing', 'week'] as const;
export type GroupSection = (typeof SECTIONS)[number];

type GroupSectionsProps = { value: GroupSection; onChange: (section: GroupSection) => void };

export function GroupSections({ value, onChange }: GroupSectionsProps) {
  const { uxRefresh } = he;
  const labels = {
    today: uxRefresh.groupToday,
    sharing: uxRefresh.groupSharing,
    week: uxRefresh.groupWeek,
  };
  return (
    <Row wrap testID="group-sections">
      {SECTIONS.map((section) => (
        <Chip
          key={section}
          testID={`group-section-${section}`}
          label={labels[section]}
          selected={section === value}
          onPress={() => onChange(section)}
        />
      ))}
    </Row>
  );
}
