import { AppRegistry } from 'react-native';
import { loadNightModule } from '../../../modules/night-module';
import type { PhoneModule } from '../module-of-phone';
import { completeNightModule } from './complete';
import type { NightModule } from './types';

// The module runs it for as long as it measures a night, and ends it: timers go on meanwhile.
AppRegistry.registerHeadlessTask('ovra-night', () => () => new Promise(() => undefined));

export const nightModule: PhoneModule<NightModule> = {
  async load() {
    const module = loadNightModule();
    return module && completeNightModule(module);
  },
};
