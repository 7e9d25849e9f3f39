import { type BarcodeSettings, CameraView } from 'expo-camera';
import { StyleSheet } from 'react-native';
import type { BarcodeCameraView } from './types';

/** The barcode types that food packaging has. */
const FOOD_CODES: BarcodeSettings = {
  barcodeTypes: ['ean13', 'ean8', 'upc_a', 'upc_e', 'code128', 'itf14'],
};

export const BarcodeCamera: BarcodeCameraView = ({ onBarcode }) => (
  <CameraView
    facing="back"
    style={StyleSheet.absoluteFill}
    barcodeScannerSettings={FOOD_CODES}
    onBarcodeScanned={onBarcode && (({ data }) => onBarcode(data))}
  />
);
