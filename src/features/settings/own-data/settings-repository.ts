import { apiClientProvider } from '../../../core/account/api';
import { provider } from '../../../core/account/provider';
import { ignoreData, type ApiClient } from '../../../core/network/client';
import type { Result } from '../../../core/network/failure';
import { mapOrEmpty, type JsonObject } from '../../../core/records/json/values';

/** What learners may ask for about everything that the server knows of them. */
class SettingsRepository {
  constructor(private readonly api: ApiClient) {}

  async exportUserData(): Promise<Result<JsonObject>> {
    const answer = await this.api.getFresh('/api/user/export', mapOrEmpty);
    this.api.invalidateCachedPath('/api/user/export'); // large, and nobody reads it twice
    return answer;
  }

  resetUserProgress(): Promise<Result<null>> {
    return this.api.deleteJson('/api/user/progress', ignoreData);
  }

  deleteUserAccount(): Promise<Result<null>> {
    return this.api.deleteJson('/api/user/account', ignoreData);
  }
}

export const settingsRepositoryProvider = provider(
  'settingsRepositoryProvider',
  (ref) => new SettingsRepository(ref.watch(apiClientProvider)),
);
