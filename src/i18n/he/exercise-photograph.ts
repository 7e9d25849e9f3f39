export const exercisePhotograph = {
  photo: 'תמונה',
  movement: 'לצפייה בתנועה',
  caption: 'תמונה להמחשה · AI',
  description: 'המחשה מציאותית שנוצרה בבינה מלאכותית',
  stillHint: 'תמונה סטטית שנוצרה בבינה מלאכותית. הסרטון מציג הדמיית תנועה בתלת ממד.',
  unavailable: 'התמונה לא נטענה. מוצגת ההמחשה התואמת לשלב.',
};
