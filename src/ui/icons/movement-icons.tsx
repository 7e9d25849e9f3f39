import { Circle, G, Path, Rect } from 'react-native-svg';
import { IconFrame, type IconProps } from './icon';

export function ChairIcon(props: IconProps) {
  return (
    <IconFrame defaultColor="text" {...props}>
      <G strokeWidth={1.7} strokeLinecap="round">
        <Rect x={7} y={3.5} width={10} height={9} strokeLinejoin="round" />
        <Path d="M5.5 12.5h13M6 16h12M7.5 16v4.5M16.5 16v4.5" />
      </G>
    </IconFrame>
  );
}

export function BandIcon(props: IconProps) {
  return (
    <IconFrame defaultColor="accent" {...props}>
      <Path
        d="M4 8q8-4.5 16 0M4 12q8-4.5 16 0M4 16q8-4.5 16 0"
        strokeWidth={2}
        strokeLinecap="round"
      />
    </IconFrame>
  );
}

export function TaiChiIcon(props: IconProps) {
  return (
    <IconFrame defaultColor="text" {...props}>
      <Circle cx={12} cy={12} r={8.5} strokeWidth={1.7} />
      <Path d="M12 3.5a4.25 4.25 0 0 1 0 8.5 4.25 4.25 0 0 0 0 8.5" strokeWidth={1.7} />
      <Circle cx={12} cy={7.75} r={1.1} fill="currentColor" stroke="none" />
      <Circle cx={12} cy={16.25} r={1.1} fill="currentColor" stroke="none" />
    </IconFrame>
  );
}

export function SwimIcon(props: IconProps) {
  return (
    <IconFrame defaultColor="domainWater" {...props}>
      <Circle cx={16.5} cy={6.5} r={2} fill="currentColor" stroke="none" />
      <Path d="M4 11.5c2.8 1.9 5.1.5 7.2-.9s3.5-1.8 5.3-1.8" strokeLinecap="round" />
      <Path
        d="M2.5 16.5c1.9 0 1.9 1.6 3.8 1.6s1.9-1.6 3.8-1.6 1.9 1.6 3.8 1.6 1.9-1.6 3.8-1.6 1.9 1.6 3.8 1.6"
        strokeWidth={1.7}
        strokeLinecap="round"
      />
    </IconFrame>
  );
}
