import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { listenForBarcodes } from '../pretend-phone';
import type { BarcodeCameraView } from './types';

export const BarcodeCamera: BarcodeCameraView = ({ onBarcode }) => {
  useEffect(() => onBarcode && listenForBarcodes(onBarcode), [onBarcode]);
  return <View style={[StyleSheet.absoluteFill, { backgroundColor: '#202838' }]} />;
};
