/*
 * Answers which accounts a user has across networks, and passes on the switches that say which
 * networks to show. Account queries go to the functions under `allNetworks`, which call back into
 * this service for the stored accounts and the switches, so background code depends on these
 * methods too. The switches live in `simpleDb`; the class itself keeps nothing.
 */
import { backgroundMethod } from '../../api/backgroundMethod'
import { ServiceBase } from '../../api/ServiceBase'
import { buildAllNetworkAccountsForApiParam } from './allNetworks/buildAllNetworkAccountsForApiParam'
import { getAllNetworkAccounts } from './allNetworks/getAllNetworkAccounts'
import type { AllNetworkAccountsQuery } from './allNetworks/getAllNetworkAccounts'
import { getAllNetworkDbAccounts } from './allNetworks/getAllNetworkDbAccounts'

type NetworkSwitches = Record<string, boolean>

/** One account on all networks at once. */
export class ServiceAllNetwork extends ServiceBase {
  getAllNetworkDbAccounts = this.forScreens(getAllNetworkDbAccounts)

  @backgroundMethod()
  getAllNetworkAccounts(args: AllNetworkAccountsQuery) {
    // Comes after the spread, so a `backgroundApi` among the arguments can't replace the service's
    // own.
    return getAllNetworkAccounts({ ...args, backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  getAllNetworkAccountsWithEnabledNetworks(
    args: Pick<AllNetworkAccountsQuery, 'accountId' | 'networkId' | 'excludeTestNetwork'>,
  ) {
    // Set last, so it holds whatever `args` brings. For an indexed account it also brings in
    // stored accounts of derive types that aren't the chosen one.
    return this.getAllNetworkAccounts({ ...args, networksEnabledOnly: true })
  }

  buildAllNetworkAccountsForApiParam = this.forScreens(buildAllNetworkAccountsForApiParam)

  @backgroundMethod()
  getAllNetworksState() {
    return this.backgroundApi.simpleDb.allNetworks.getAllNetworksState()
  }

  /** By network id; replaces what was there. */
  @backgroundMethod()
  async updateAllNetworksState(state: {
    enabledNetworks: NetworkSwitches
    disabledNetworks: NetworkSwitches
  }): Promise<void> {
    await this.backgroundApi.simpleDb.allNetworks.updateAllNetworksState(state)
  }
}
