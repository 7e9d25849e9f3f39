export { FoodBarcodeScreen as default } from '@/food/barcode-screen';
