/** The charts of a night are dark in both themes. */
export const nightColors = {
  card: '#101B33',
  border: '#345178',
  plot: '#142744',
  guide: '#3D5274',
  muted: '#B7CBE7',
  bright: '#F1F7FF',
  cyan: '#76E8F2',
  violet: '#B89BFF',
  amber: '#FFC783',
  pill: '#31476E',
  evenCycle: '#7258B4',
  oddCycle: '#376D9B',
} as const;
