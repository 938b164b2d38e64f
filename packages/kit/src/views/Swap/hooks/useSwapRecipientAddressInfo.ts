import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useSettingsAtom } from '@background/states/atoms'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import {
  useSwapAccountsAtom,
  useSwapQuoteCurrentSelectAtom,
  useSwapToAnotherAccountAddressAtom,
} from '@kit/states/jotai/contexts/swap'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { ESwapDirectionType } from '@shared/enums/swap'
import { useSwapAddressInfo } from './useSwapAddressInfo'

type RecipientInfo = {
  /** Missing where it is none of the user's accounts. */
  accountInfo?: { walletName?: string; accountName?: string; accountId?: string }
  showAddress: string
  isExtAccount: boolean
}

/** How to show a recipient other than the paying account itself. `enable` leaves out the user's own address there. */
export function useSwapRecipientAddressInfo(enable: boolean): RecipientInfo | undefined {
  const [{ address, networkId, accountInfo }] = useSwapToAnotherAccountAddressAtom()
  const [{ swapToAnotherAccountSwitchOn }] = useSettingsAtom()
  const [quote] = useSwapQuoteCurrentSelectAtom()
  const [accounts] = useSwapAccountsAtom()
  const receiver = useSwapAddressInfo(ESwapDirectionType.TO)
  const { result: names } = usePromiseResult(
    async () =>
      networkId && address
        ? backgroundApiProxy.serviceAccount.getAccountNameFromAddress({ networkId, address })
        : undefined,
    [networkId, address],
  )

  const ownAddress = enable ? accounts[ESwapDirectionType.TO]?.address : undefined
  const isShown =
    address &&
    receiver.address === address &&
    swapToAnotherAccountSwitchOn &&
    ownAddress !== address &&
    (!quote || networkId === quote.toTokenInfo.networkId)
  if (!isShown) return undefined

  const [known] = names ?? []
  const isSelected = accountInfo?.account?.address === address
  return {
    accountInfo: isSelected
      ? {
          walletName: accountInfo.wallet?.name,
          accountName: accountInfo.accountName,
          accountId: accountInfo.account?.id,
        }
      : known,
    showAddress: accountHelpers.shortenAddress({ address, leadingLength: 6, trailingLength: 6 }),
    isExtAccount: !isSelected && !known,
  }
}
