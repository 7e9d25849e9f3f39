export const habit = {
  reviewPlan: 'הצצה בתוכנית היום',
  daySummary: 'סיכום היום',
};
