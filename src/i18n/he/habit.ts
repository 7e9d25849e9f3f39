export const habit = {
  reviewPlan: 'הצצה בתוכנית היום',
  daySummary: 'סיכום היום',
  notSaved: 'הסימון לא נשמר. אפשר לנסות שוב.',
};
