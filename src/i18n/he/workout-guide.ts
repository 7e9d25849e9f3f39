export const workoutGuide = {
  howTo: 'איך מבצעים',
  target: 'מטרת השלב',
  previewHint: 'אפשר לעבור בין השלבים ולהכיר את התנועה לפני שמתחילים.',
  selectPreview: 'לצפייה בשלב',
  nextMovement: 'התנועה הבאה',
  nextMovementHint: 'תצוגה מקדימה בלבד. עוברים לשלב הבא בלחיצה על כפתור ההמשך.',
  lastMovement: 'השלב האחרון באימון',
  writtenGuide: 'הנחיות התנועה',
  previewOnly: 'תצוגה מקדימה בלבד',
  targetHint: 'הזמן או החזרות הם ההנחיה לשלב, לא מדידה של הביצוע.',
};
