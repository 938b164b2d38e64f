/*
 * Sorts the accounts that can sign into sections of a select, one for each network. An option
 * shows the shortened address but has the full one as its value, by which SignForm finds the
 * signer again.
 */
import type { SignAccount } from '@background/services/signAndVerify/SignAccount'
import type { SelectSection } from '@components/index'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { getNetworkIdsMap } from '@shared/networks/getNetworkIdsMap'

const { btc, eth, sol } = getNetworkIdsMap()

/** By network, as a list to choose from. */
export function listSignerSections(signers: readonly SignAccount[]): SelectSection<string>[] {
  // This array fixes the order of the sections; signers on other networks are left out.
  return [eth, sol, btc].flatMap((networkId) => {
    const ofNetwork = signers.filter(({ network }) => network.id === networkId)
    const [first] = ofNetwork
    // An empty array vanishes in flatMap, so a network without signers gets no heading.
    if (!first) return []
    const data = ofNetwork.map(({ account: { address }, deriveLabel }) => ({
      label: accountHelpers.shortenAddress({ address }),
      value: address,
      description: deriveLabel,
    }))
    return [{ title: networkId === btc ? 'BTC' : first.network.name, data }]
  })
}
