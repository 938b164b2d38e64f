/*
 * Asks, before an order is reviewed, whether the receiving address can take the offered token. The
 * hook gathers the receiver's address and the account chosen for that side; the function it
 * returns adds the offer's token and amount and leaves the answer to the shared check.
 */
import { useCheckCanHold } from '@kit/hooks/useCheckCanHold'
import { useSwapAccountsAtom } from '@kit/states/jotai/contexts/swap'
import { ESwapDirectionType } from '@shared/enums/swap'
import { ETranslations } from '@shared/locale/ETranslations'
import type { SwapQuoteResult } from '@shared/types/swapQuoteResult'
import { useSwapAddressInfo } from '../hooks/useSwapAddressInfo'

/** Whether the receiving account can be paid out. */
export function useCheckPayout(): (offer: SwapQuoteResult) => Promise<boolean> {
  const checkCanHold = useCheckCanHold()
  const { address } = useSwapAddressInfo(ESwapDirectionType.TO)
  const [{ [ESwapDirectionType.TO]: own }] = useSwapAccountsAtom()

  // The guaranteed minimum is what gets checked; toAmount steps in only where minToAmount is
  // undefined.
  return async ({ toTokenInfo: token, toAmount, minToAmount: amount = toAmount }) => {
    // Without a receiver there is nothing to check, and openReview stops by itself then.
    if (!address) return true
    const { wallet, account, indexedAccount, deriveType = '', isOthersWallet } = own?.accountInfo ?? {}
    // Account details go along only when the receiver is the chosen account itself. For another
    // address they would describe the wrong owner.
    const owner = address === own?.address &&
      wallet &&
      account && {
        walletId: wallet.id,
        accountId: account.id,
        indexedAccountId: indexedAccount?.id,
        networkId: token.networkId,
        deriveType,
        isOthersWallet,
      }
    const reason = ETranslations.swap_account_cant_hold
    return checkCanHold({ token, address, amount, owner: owner || undefined, reason })
  }
}
