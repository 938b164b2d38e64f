/*
 * Offers the functions for signing and verifying as one background service. A screen takes an
 * account and its network from getSignAccounts and passes their ids to signInternalMessage;
 * verifyMessage needs only network, address, text and signature, so it also works for addresses
 * that aren't the user's.
 */
import { vaultLoaders } from '@chains/registry'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import { backgroundMethod } from '../../api/backgroundMethod'
import { ServiceBase } from '../../api/ServiceBase'
import { getSignAccounts } from './getSignAccounts'
import { signInternalMessage } from './signInternalMessage'
import { signNetworkIds } from './signNetworkIds'
import { verifyMessage } from './verifyMessage'

/** Signs texts with the user's addresses, and tells whether an address signed a text. */
export class ServiceInternalSignAndVerify extends ServiceBase {
  getSignAccounts = this.forScreens(getSignAccounts)
  signInternalMessage = this.forScreens(signInternalMessage)

  /** The networks on which signatures can be verified. */
  @backgroundMethod()
  async getVerifyNetworks(): Promise<ServerNetwork[]> {
    const { serviceNetwork } = this.backgroundApi
    const networks = await Promise.all(
      signNetworkIds.map((networkId) => serviceNetwork.getNetwork({ networkId })),
    )
    // Verifying needs a vault of the chain, so networks whose chain has no vault loader are left
    // out.
    return networks.filter(({ impl }) => vaultLoaders.has(impl))
  }

  @backgroundMethod()
  verifyMessage(args: Parameters<typeof verifyMessage>[0]): Promise<boolean> {
    return verifyMessage(args)
  }
}
