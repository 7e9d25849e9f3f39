export const alarmSoundSource = (id: string) => `/alarms/${id}.mp3`;
