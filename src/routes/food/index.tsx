export { FoodLibraryScreen as default } from '@/meals/library/food-library-screen';
