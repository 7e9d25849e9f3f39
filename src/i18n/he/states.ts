export const states = {
  loadingTitle: 'רגע, טוענים',
  emptyTitle: 'אין כאן עדיין כלום',
  errorTitle: 'משהו השתבש',
  errorBody: 'אפשר לנסות שוב. הנתונים שלך נשמרו.',
  offlineTitle: 'אין חיבור לאינטרנט',
  offlineBody: 'הנתונים יסתנכרנו כשיתחדש החיבור.',
  permissionTitle: 'צריך הרשאה',
  permissionBody: 'אפשר להמשיך להשתמש ביומן ובקבוצה גם בלי ההרשאה הזאת.',
  partialTitle: 'נתונים חלקיים',
  syncPending: 'ממתין לסנכרון',
  saved: 'נשמר',
};
