import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { he } from '@/i18n/he';
import { Button, Chip, Row, TextField } from '@/ui';
import { MAX_SUPPLEMENT_TIMES } from '../reminder-rules';
import { LabelledGroup } from './labelled-group';
import type { EditedReminder } from './use-reminder-editor';

export function TimeFields({ edited }: { edited: EditedReminder }) {
  const { supplements } = he;
  const { times } = edited.choices;
  // An added field takes the focus, unlike those that are there from the start.
  const [hasAdded, setAdded] = useState(false);
  return (
    <LabelledGroup label={supplements.reminderTimes}>
      {[...times.keys()].map((place) => (
        <Row key={place} wrap>
          <TextField
            label={`${supplements.reminderTimes} ${place + 1}`}
            placeholder={supplements.reminderTimePlaceholder}
            inputMode="numeric"
            maxLength={5}
            selectTextOnFocus
            autoFocus={hasAdded}
            value={times[place]}
            onChangeText={(typed) => edited.typeTime(place, typed)}
            style={styles.time}
          />
          {times.length > 1 ? (
            <Chip
              label={supplements.reminderRemoveTime}
              accessibilityLabel={`${supplements.reminderRemoveTime} ${times[place]}`}
              onPress={() => edited.removeTime(place)}
            />
          ) : null}
        </Row>
      ))}
      {times.length < MAX_SUPPLEMENT_TIMES ? (
        <Button
          variant="ghost"
          fullWidth={false}
          label={supplements.reminderAddTime}
          onPress={() => {
            setAdded(true);
            edited.addTime();
          }}
        />
      ) : null}
    </LabelledGroup>
  );
}

const styles = StyleSheet.create({
  // Left to right, or the colon at the end of a half-typed time would be shown before it.
  time: { width: 144, writingDirection: 'ltr', textAlign: 'center' },
});
