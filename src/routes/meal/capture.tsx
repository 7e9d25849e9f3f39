export { MealCaptureScreen as default } from '@/nutrition/capture/meal-capture-screen';
