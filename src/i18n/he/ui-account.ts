export const uiAccount = {
  setupEyebrow: 'מתחילים בקצב שלך',
  setupProgress: 'התקדמות בהצטרפות',
  step: 'שלב',
  welcomeNote: 'כמה פרטים קצרים, ואפשר להתחיל.',
  accountEyebrow: 'החשבון שלך',
  groupEyebrow: 'ביחד, בקצב האישי',
};
