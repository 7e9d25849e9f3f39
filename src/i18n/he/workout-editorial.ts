export const workoutEditorial = {
  studio: 'OVRA STUDIO',
  coverCaption: 'תמונת אווירה · AI',
  coverDescription:
    'תמונת אווירה שנוצרה בבינה מלאכותית: אישה יושבת על כיסא בסטודיו מואר. אינה הדגמת תרגיל.',
  coverDescriptionMale:
    'תמונת אווירה שנוצרה בבינה מלאכותית: גבר יושב על כיסא בסטודיו מואר. אינה הדגמת תרגיל.',
  coverDescriptionNeutral: 'תמונת אווירה שנוצרה בבינה מלאכותית: כיסא ריק בסטודיו מואר.',
  conditioningCoverDescription:
    'תמונת אימון שנוצרה בבינה מלאכותית: אישה בסטודיו מקצועי, בתחילת אימון דופק.',
  conditioningCoverDescriptionMale:
    'תמונת אימון שנוצרה בבינה מלאכותית: גבר בסטודיו מקצועי, בתחילת אימון דופק.',
  conditioningCoverDescriptionNeutral:
    'תמונת אווירה שנוצרה בבינה מלאכותית: מזרן אימון בסטודיו מקצועי.',
  introTitle: 'מכירים את האימון',
  introBody: 'עוברים על התנועות והציוד, ומתחילים כשנוח.',
  posterDescription: 'תמונת הפתיחה של סרטון התרגול',
  previewTitle: 'מבט על התרגול',
};
