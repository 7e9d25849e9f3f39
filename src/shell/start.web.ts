import '@expo/metro-runtime';
import '@/platform/database/start-worker.web';

// In a part of its own, so that the database's worker starts before all of this is read.
void import('./application.web');
