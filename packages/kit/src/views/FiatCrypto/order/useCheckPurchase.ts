/*
 * Gives the buy form a function that gathers the token, the address and the owner of the account,
 * and leaves the verdict to useCheckCanHold. It looks these up only when called, just before an
 * order would open.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useCheckCanHold } from '@kit/hooks/useCheckCanHold'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import type { FiatToken } from '@shared/types/fiatCrypto'
import type { NetworkAccount } from '@shared/types/networkAccount'

/** Whether the account can be paid what it buys. Once the money is with the provider, that would come too late. */
export function useCheckPurchase({ token, account }: { token: FiatToken; account: NetworkAccount }) {
  const checkCanHold = useCheckCanHold()
  const { networkId, address: contractAddress } = token

  return async (): Promise<boolean> => {
    const { id: accountId, indexedAccountId } = account
    const walletId = accountHelpers.getWalletIdFromAccountId({ accountId })
    const { serviceNetwork } = backgroundApiProxy
    const { deriveType } = await serviceNetwork.getDeriveTypeByDBAccount({ networkId, account })
    const isOthersWallet = accountHelpers.isOthersWallet({ walletId })
    // The token's address is passed on as contractAddress as well. A watched account is given no
    // owner, since no wallet here can act for it; in the form's test, this turns 'Add USD first'
    // into the message that the account can't hold the token yet.
    return checkCanHold({
      token: { ...token, contractAddress, networkLogoURI: '' },
      address: account.address,
      owner: accountHelpers.isWatchingAccount({ accountId })
        ? undefined
        : { walletId, accountId, indexedAccountId, networkId, deriveType, isOthersWallet },
      reason: ETranslations.fiat_account_cant_hold,
    })
  }
}
