import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { lookForBarcodes } from '../pretend-phone';
import type { BarcodeCameraView } from './types';

export const BarcodeCamera: BarcodeCameraView = ({ onBarcode }) => {
  useEffect(() => onBarcode && lookForBarcodes(onBarcode), [onBarcode]);
  return <View style={[StyleSheet.absoluteFill, { backgroundColor: '#202838' }]} />;
};
