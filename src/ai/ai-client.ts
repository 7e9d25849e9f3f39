import { readToken } from '@/api/token-store';
import { buildSettings } from '@/platform/build-settings';
import type { AiProvider } from './ai-provider';
import { DemoAiProvider } from './demo-ai-provider';
import { type AiOwnerContext, ServerAiProvider } from './server-ai-provider';

/** Empty if the build has no AI service. */
function serverAddress(): string {
  return (buildSettings.apiUrl() ?? buildSettings.getApiBaseUrl()).replace(/\/$/, '');
}

export function isAiServerConfigured(): boolean {
  return serverAddress() !== '';
}

/** Creates the service for one owner. Create another one when the owner changes. */
export function createAiProvider(
  mode: 'demo' | 'auto',
  getAuthToken: () => Promise<string | null> = readToken,
  ownerContext?: AiOwnerContext,
): AiProvider {
  const baseUrl = serverAddress();
  if (mode === 'demo' || baseUrl === '') return new DemoAiProvider();
  return new ServerAiProvider({ baseUrl, model: null }, getAuthToken, ownerContext);
}
