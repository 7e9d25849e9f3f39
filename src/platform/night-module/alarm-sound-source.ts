/** An Android resource, since notification channels can play nothing else. */
export const alarmSoundSource = (id: string) => `ovra_alarm_${id}`;
