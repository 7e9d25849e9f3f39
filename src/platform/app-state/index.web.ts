export { appStateService as appState } from '../pretend-phone';
