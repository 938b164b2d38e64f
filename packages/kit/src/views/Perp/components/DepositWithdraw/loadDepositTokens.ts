/*
 * Finds out which of the configured deposit tokens an account holds, and what they are worth. The
 * token list comes from an atom that the service fills first. Then the networks are asked in
 * parallel, with the account's own address on each of them. Fresh balances are merged with those
 * the caller already knows, and the result is sorted by value.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { perpsDepositTokensAtom } from '@background/states/atoms'
import { KelvraLocalError } from '@shared/errors'
import { toDecimal } from '@shared/numbers/toDecimal'
import { equalTokenNoCaseSensitive } from '@shared/tokens/compareTokens'
import type { SwapToken } from '@shared/types/swapToken'
import type { SelectedPerpsAccount } from './SelectedPerpsAccount'

/** The user's account as it is on another network. */
export async function findAccountOnNetwork({
  networkId,
  accountId,
  indexedAccountId,
}: { networkId: string } & Pick<SelectedPerpsAccount, 'accountId' | 'indexedAccountId'>) {
  const { serviceAccount, serviceNetwork } = backgroundApiProxy
  const deriveType = (await serviceNetwork.getGlobalDeriveTypeOfNetwork({ networkId })) ?? 'default'
  // The indexed account wins over the plain id where both are given, so that one owner leads to
  // the address on the network asked for.
  const owner = indexedAccountId ? { indexedAccountId } : { accountId }
  return serviceAccount.getNetworkAccount({ ...owner, networkId, deriveType })
}

/**
 * What the account can deposit, the most valuable first. Where no balance comes, the last one stays: without it, who
 * has to deposit in a hurry would read that there is nothing.
 */
export async function loadDepositTokens(
  account: SelectedPerpsAccount,
  known: readonly SwapToken[] = [],
): Promise<SwapToken[]> {
  // Its answer fills the atom.
  await backgroundApiProxy.serviceHyperliquid.updatePerpsConfigByServerWithCache()
  const { tokens } = await perpsDepositTokensAtom.get()
  const perNetwork = await Promise.all(
    Object.entries(tokens).map(async ([networkId, ofNetwork]) => {
      // One network that fails counts as empty here. Otherwise its rejection would end the whole
      // Promise.all and take the other networks' balances with it.
      const held = await loadHeldTokens({ networkId, ofNetwork, account }).catch(() => [])
      return ofNetwork.flatMap((token) => {
        // Fresh balances stand before the known ones, so find takes an old one only where no new
        // one came.
        const found = [...held, ...known].find((other) =>
          equalTokenNoCaseSensitive({ token1: other, token2: token }),
        )
        // A token with neither a fresh nor a known balance is left out, rather than shown as zero.
        if (!found) return []
        const { balanceParsed, price, fiatValue } = found
        return [{ ...token, balanceParsed, price, fiatValue }]
      })
    }),
  )
  const offered = perNetwork.flat()
  if (offered.length === 0) throw new KelvraLocalError('No balance could be loaded')
  // A token without a fiat value counts as 0 and goes to the end.
  const worth = ({ fiatValue }: SwapToken) => toDecimal(fiatValue ?? 0).toNumber()
  return offered.toSorted((a, b) => worth(b) - worth(a))
}

async function loadHeldTokens({
  networkId,
  ofNetwork,
  account,
}: {
  networkId: string
  ofNetwork: SwapToken[]
  account: SelectedPerpsAccount
}): Promise<SwapToken[]> {
  const { id: accountId, addressDetail } = await findAccountOnNetwork({ ...account, networkId })
  return backgroundApiProxy.serviceSwap.fetchSwapTokenDetails({
    networkId,
    contractAddress: ofNetwork.map(({ contractAddress }) => contractAddress).join(','),
    accountAddress: addressDetail.address,
    accountId,
  })
}
