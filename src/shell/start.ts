// Background tasks have to be defined before the router starts.
import './tasks';
import 'expo-router/entry';
