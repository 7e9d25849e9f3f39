export const brand = {
  name: 'OVRA',
  nameHe: 'אוברה',
};
