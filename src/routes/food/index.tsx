export { FoodLibraryScreen as default } from '@/food/library/food-library-screen';
