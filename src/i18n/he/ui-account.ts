export const uiAccount = {
  setupEyebrow: 'מתחילים בקצב שלך',
  setupProgress: 'התקדמות בהצטרפות',
  step: 'שלב',
  welcomeNote: 'כמה פרטים קצרים, ואפשר להתחיל.',
  accountEyebrow: '',
  groupEyebrow: 'ביחד, בקצב האישי',
};
