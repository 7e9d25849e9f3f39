export const productAccess = {
  deleteAccount: 'מחיקת החשבון לצמיתות',
  deleteAccountConfirm: 'למחוק את חשבון OVRA?',
  deleteAccountBody:
    'הפעולה מוחקת את החשבון ונתוניו בשרת ואת הנתונים המקומיים במכשיר הזה, ומנתקת את החיבורים לחשבון. אי אפשר לבטל אותה. נתונים מקומיים במכשירים אחרים יש למחוק גם שם.',
  deleteAccountFailed:
    'המחיקה לא הושלמה. ייתכן שהחשבון כבר חסום לכניסה. יש לנסות שוב או לפנות לתמיכה.',
  nothingDeleted: 'החשבון והיומן נשארו כמו שהיו.',
  localDeleteFailed:
    'החשבון נמחק בשרת, אך חלק מהנתונים המקומיים לא נמחקו. יש למחוק אותם מהמכשיר בהגדרות האחסון של Android.',
  accountDeleted: 'החשבון נמחק בשרת',
  deletingAccount: 'מוחק את החשבון',
  inputTooLarge: 'התוכן גדול מדי לניתוח. אפשר לבחור תמונה או מסמך קצרים יותר, או להזין ידנית.',
  groupSharingTitle: 'השיתוף שלי בקבוצות',
  groupSharingBody: 'הבחירה נשמרת בנפרד לכל קבוצה',
  groupSharingLoading: 'טוען את בחירות השיתוף שלי',
  groupSharingError: 'לא ניתן לטעון את בחירות השיתוף. לא בוצע שינוי.',
  groupSharingEmpty: 'אין קבוצות קיימות לחשבון הזה',
  groupSharingDemo: 'בחירות שיתוף בקבוצות זמינות לאחר כניסה לחשבון.',
};
