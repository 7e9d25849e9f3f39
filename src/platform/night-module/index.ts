import { AppRegistry } from 'react-native';
import { loadNightModule } from '../../../modules/ovra-sleep';
import type { OptionalModule } from '../optional-module';
import { completeNightModule } from './complete';
import type { NightModule } from './types';

// A headless task keeps JavaScript timers running with the screen off. The module starts and ends it.
AppRegistry.registerHeadlessTask('ovra-night', () => () => new Promise(() => undefined));

export const nightModule: OptionalModule<NightModule> = {
  async load() {
    const module = loadNightModule();
    return module && completeNightModule(module);
  },
};
