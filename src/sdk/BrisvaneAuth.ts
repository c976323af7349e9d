import { signIn } from '@/device/signIn';
import { Brisvane } from './Brisvane';
import { buildAddress } from './http/buildAddress';

export class BrisvaneAuth {
  /** The tenant's sign-in page. It redirects to the app's registered address with the token that `loginWithToken` sends beside the same key. */
  static async getOAuthUrl(tenantId: string, proofKey: string) {
    const redirectUri = signIn.redirectAddress();
    return buildAddress(Brisvane.dialogApi.baseUrl, `tenants/${tenantId}/oauth`, { proofKey, redirectUri });
  }
}
