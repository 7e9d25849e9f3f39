/** Lies among the phone's own resources, where notifications find it too. */
export const alarmSoundSource = (id: string) => `ovra_alarm_${id}`;
