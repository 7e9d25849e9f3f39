/*
 * Draws the exported icons in their plain and filled forms with their names, and the larger
 * artwork below. The list comes from the module's exports, so a new icon appears without a change
 * here.
 */
import { View } from 'react-native';
import { Card } from '../card';
import * as icons from '../icons';
import { Row, Stack } from '../layout';
import { Txt } from '../text';
import { Section } from './section';

/**
 * `IconFrame` needs children and a default colour, and the artwork is placed separately, so both
 * are taken out. Whatever else the module exports as a value is rendered as an icon.
 */
const { EmptyMovementArt, IconFrame: _, ...drawn } = icons;

export function IconsSection() {
  return (
    <Section title="אייקונים">
      <Card>
        <Row wrap gap={16}>
          {Object.entries(drawn).map(([name, Icon]) => (
            <Stack key={name} gap={4} style={{ width: 84, alignItems: 'center' }}>
              <Row>
                <Icon />
                <Icon filled />
              </Row>
              <Txt variant="tiny" tone="muted" align="center">
                {name.replace('Icon', '')}
              </Txt>
            </Stack>
          ))}
        </Row>
      </Card>
      <View style={{ alignItems: 'center' }}>
        <EmptyMovementArt />
      </View>
    </Section>
  );
}
