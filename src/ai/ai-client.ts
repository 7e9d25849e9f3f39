import { readToken } from '@/api/token-store';
import { buildSettings } from '@/platform/build-settings';
import type { AiProvider } from './ai-provider';
import { DemoAiProvider } from './demo-ai-provider';
import { type AiOwnerContext, ServerAiProvider } from './server-ai-provider';

/**
 * An empty `apiUrl` in the build's settings means that there is no AI service. It answers for one
 * owner: whoever builds it builds another when the owner changes.
 */
export function createAiProvider(
  ownerContext: AiOwnerContext,
  getAuthToken: () => Promise<string | null> = readToken,
): AiProvider {
  const baseUrl = (buildSettings.apiUrl() ?? buildSettings.apiBaseUrl()).replace(/\/$/, '');
  if (baseUrl === '') return new DemoAiProvider();
  return new ServerAiProvider({ baseUrl, getAuthToken, ownerContext });
}
