export { FoodBarcodeScreen as default } from '@/meals/barcode-screen';
