export const a11y = {
  progressRing: 'טבעת התקדמות',
  chartSummary: 'סיכום הגרף',
  noDataInChart: 'אין נתונים בתקופה הזאת',
  tabSelected: 'לשונית נבחרה',
  openProfile: 'פתיחת הפרופיל',
};
