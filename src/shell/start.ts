import './tasks';
import 'expo-router/entry';
