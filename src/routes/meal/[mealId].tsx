export { MealEditScreen as default } from '@/meals/edit/meal-edit-screen';
