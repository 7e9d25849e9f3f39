export const conditioningWorkout = {
  category: 'כוח ודופק',
  name: 'ברפיז וכוח גוף',
  summary: '',
  startPosition: '',
  steps: [
    { title: 'הכנה וקצב', instruction: null, easier: null, cues: [null, null] },
    { title: 'סקוואט בשליטה', instruction: null, easier: null, cues: [null, null] },
    { title: 'ברפי בצעד לאחור', instruction: null, easier: null, cues: [null, null] },
    { title: 'מטפס הרים', instruction: null, easier: null, cues: [null, null] },
    { title: 'ברפי מלא בקצב שלך', instruction: null, easier: null, cues: [null, null] },
  ],
  adaptations: [null, null],
  stopIf: [null, null, null],
  mediaNote: '',
};
