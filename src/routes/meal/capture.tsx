export { MealCaptureScreen as default } from '@/meals/capture/meal-capture-screen';
