export const exerciseMedia = {
  video: 'סרטון',
  illustration: 'איור',
  stillImage: 'תמונה',
  animatedDemo: 'הדגמה מאוירת',
  studioDemo: 'הדמיית תנועה בתלת ממד',
  still: 'תנוחה לדוגמה',
  pause: 'עצירת ההדגמה',
  resume: 'המשך ההדגמה',
  videoUnavailable: 'הסרטון לא נטען. אפשר להיעזר בהמחשה ובהוראות הכתובות.',
};
