import { ltr } from '@/i18n/format';
import { ChartAxis, ChartLabel, useChartTextGrowth } from '@/ui';
import { nightColors } from './night-colors';
import { NIGHT_UNITS, NIGHT_WIDTH, onChart } from './night-units';

type NightAxisProps = {
  height: number;
  /** The times of day at which the night starts and ends. */
  start: string;
  end: string;
  ticks: readonly { text: string; x: number }[];
  ticksY: number;
  endsY: number;
  title: string;
};

/** The time axis below a night's chart. */
export function NightAxis({ height, start, end, ticks, ticksY, endsY, title }: NightAxisProps) {
  const growth = useChartTextGrowth();
  const onAxis = { height, units: NIGHT_UNITS };
  const ends = [
    { text: start, x: NIGHT_WIDTH - 18 * growth },
    { text: end, x: 19 * growth },
  ];
  return (
    <>
      <ChartAxis
        {...onAxis}
        labels={ticks.map(({ text, x }) => ({
          key: String(x),
          text: ltr(text),
          x: onChart(x),
          color: nightColors.muted,
        }))}
        y={ticksY}
        size={10}
      />
      {ends.map(({ text, x }) => (
        <ChartLabel
          {...onAxis}
          key={x}
          text={ltr(text)}
          x={onChart(x)}
          y={endsY}
          size={11}
          color={nightColors.bright}
          bold
        />
      ))}
      <ChartLabel
        {...onAxis}
        text={title}
        x={onChart(NIGHT_WIDTH / 2)}
        y={height - 5}
        size={11}
        color={nightColors.muted}
      />
    </>
  );
}
