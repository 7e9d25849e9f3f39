import { AppRegistry } from 'react-native';
import { loadOvraSleep } from '../../../modules/ovra-sleep';
import type { NightModule } from './types';

// The module runs it for as long as it measures a night, and ends it: timers go on meanwhile.
AppRegistry.registerHeadlessTask('ovra-night', () => () => new Promise(() => undefined));

export const nightModule: NightModule = { load: async () => loadOvraSleep() };
