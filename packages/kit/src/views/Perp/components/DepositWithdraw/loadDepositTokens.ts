import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { perpsDepositTokensAtom } from '@background/states/atoms'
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
  const owner = indexedAccountId ? { indexedAccountId } : { accountId }
  return serviceAccount.getNetworkAccount({ ...owner, networkId, deriveType })
}

/** What the account can deposit, the most valuable first. What nobody can tell the balance of is left out. */
export async function loadDepositTokens(account: SelectedPerpsAccount): Promise<SwapToken[]> {
  // Its answer fills the atom.
  await backgroundApiProxy.serviceHyperliquid.updatePerpsConfigByServerWithCache()
  const { tokens } = await perpsDepositTokensAtom.get()
  const offered = await Promise.all(
    Object.entries(tokens).map(async ([networkId, ofNetwork]) => {
      const held = await loadHeldTokens({ networkId, ofNetwork, account }).catch(() => [])
      return ofNetwork.flatMap((token) => {
        const found = held.find((known) => equalTokenNoCaseSensitive({ token1: known, token2: token }))
        if (!found) return []
        const { balanceParsed, price, fiatValue } = found
        return [{ ...token, balanceParsed, price, fiatValue }]
      })
    }),
  )
  const worth = ({ fiatValue }: SwapToken) => toDecimal(fiatValue ?? 0).toNumber()
  return offered.flat().toSorted((a, b) => worth(b) - worth(a))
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
