import { loadOvraSleep } from '../../../modules/ovra-sleep';
import type { NightModule } from './types';

export const nightModule: NightModule = { load: async () => loadOvraSleep() };
