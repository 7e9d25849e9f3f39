/*
 * Puts a title, an optional subtitle and a switch in one row. The title also names the switch for
 * screen readers, unless a `label` among the spread props replaces it.
 */
import { View } from 'react-native';
import { space } from '../theme';
import { RowTexts, rowStyle } from './row-texts';
import { Toggle, type ToggleProps } from './toggle';

type ToggleRowProps = Omit<ToggleProps, 'label'> & {
  title: string;
  subtitle?: string;
  /** For screen readers, where several rows have the same title. */
  label?: string;
};

export function ToggleRow({ title, subtitle, ...toggle }: ToggleRowProps) {
  return (
    <View style={[rowStyle, { paddingVertical: space.sm }]}>
      <RowTexts title={title} subtitle={subtitle} />
      <Toggle label={title} {...toggle} />
    </View>
  );
}
