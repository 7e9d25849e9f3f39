export { MealEditScreen as default } from '@/nutrition/edit/meal-edit-screen';
