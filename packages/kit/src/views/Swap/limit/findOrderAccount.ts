/*
 * Finds the account id behind an order's paying address. It narrows the supported networks to the
 * order's own, asks for the owner's accounts there and compares addresses.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { SwapLimitOrder } from '@shared/types/swapLimitOrder'

/** Which of the user's accounts has placed the order: nobody else can cancel it. */
export async function findOrderAccount({
  order: { networkId, payAddress },
  ...owner
}: {
  order: Pick<SwapLimitOrder, 'networkId' | 'payAddress'>
  indexedAccountId?: string
  otherWalletTypeAccountId?: string
}): Promise<string | undefined> {
  const { serviceSwap } = backgroundApiProxy
  const networks = await serviceSwap.getCacheSwapSupportNetworks()
  const { swapSupportAccounts } = await serviceSwap.getSupportSwapAllAccounts({
    ...owner,
    swapSupportNetworks: networks.filter((network) => network.networkId === networkId),
  })
  // Both sides are lowercased, so that a difference in letter case alone can't hide the account.
  // Without a match the result is undefined, which callers must handle.
  const address = payAddress.toLowerCase()
  return swapSupportAccounts.find(({ apiAddress }) => apiAddress.toLowerCase() === address)?.accountId
}
