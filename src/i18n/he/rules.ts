export const rules = {
  source: {
    nasemEer: 'NASEM, דרישות אנרגיה',
    efsaProtein: 'EFSA, ערכי ייחוס לחלבון',
    nihOds: 'NIH ODS, תזונה לפעילות ולספורט',
    espenGeriatrics: 'ESPEN, תזונה ושתייה בגיל מבוגר',
    efsaWater: 'EFSA, ערכי ייחוס למים',
    efsaDrvSummary: 'EFSA, סיכום ערכי ייחוס',
  },
  energy: {
    description: '',
  },
  protein: {
    adultReference: '',
    athleteRange: '',
    olderAdult: '',
  },
  water: {
    totalWaterReference: '',
  },
  fiber: {
    adultReference: '',
  },
  explain: {
    needsData: 'חסר נתון כדי לחשב. אפשר להזין אותו או לקבוע יעד ידני.',
    notEligible: '',
    personalInstruction: '',
    energyNotApproved: '',
    proteinNeedsWeight: 'אין משקל מעודכן, ולכן אין בסיס לחישוב חלבון.',
    proteinReferenceOnly: 'זהו ערך ייחוס מהספרות לפי משקל, ולא יעד אישי שאושר עבורך.',
    waterNeedsCategory: '',
    waterTotalOnly: '',
    fiberReferenceOnly: 'זהו ערך ייחוס לתפקוד מעיים תקין במבוגרים.',
  },
};
