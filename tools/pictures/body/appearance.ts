/** The looks of a drawn person. */
export type Appearance = {
  skin: string;
  skinShade: string;
  hair: string;
  hairStyle: 'short' | 'bun';
  beard: boolean;
  top: string;
  trousers: string;
  /** For the farther leg, when it is partly hidden behind the other. */
  trousersFar: string;
  /** Centimetres from the middle to a shoulder. */
  shoulderHalfWidth: number;
  /** The thickness of the limbs and the width of the hips, relative to the instructor's. */
  build: number;
  hips: number;
};

/** The person in the clips and posters. */
export const instructor: Appearance = {
  skin: '#D0A583',
  skinShade: '#A87452',
  hair: '#2E2620',
  hairStyle: 'short',
  beard: false,
  top: '#6C8FB3',
  trousers: '#64756E',
  trousersFar: '#53635C',
  shoulderHalfWidth: 17,
  build: 1,
  hips: 1,
};

export const woman: Appearance = {
  ...instructor,
  skin: '#DDB190',
  skinShade: '#B57B59',
  hair: '#4A3125',
  hairStyle: 'bun',
  top: '#BC7660',
  trousers: '#39443F',
  trousersFar: '#2F3934',
  shoulderHalfWidth: 14.8,
  build: 0.87,
  hips: 0.98,
};

export const man: Appearance = {
  ...instructor,
  skin: '#C99A76',
  skinShade: '#9C6A49',
  hair: '#3A322D',
  beard: true,
  top: '#5F7B98',
};
