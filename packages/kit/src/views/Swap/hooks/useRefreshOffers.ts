import { useSwapActions } from '@kit/states/jotai/contexts/swap'
import { ESwapDirectionType, ESwapQuoteKind } from '@shared/enums/swap'
import { useSwapSlippagePercentageModeInfo } from './quoteStates'
import { useSwapAddressInfo } from './useSwapAddressInfo'

/** Has offers asked for anew, for what the form holds now. */
export function useRefreshOffers(): () => void {
  const actions = useSwapActions()
  const { slippageItem } = useSwapSlippagePercentageModeInfo()
  const payer = useSwapAddressInfo(ESwapDirectionType.FROM)
  const receiver = useSwapAddressInfo(ESwapDirectionType.TO)
  return () =>
    actions.current.quoteAction({
      slippageItem,
      address: payer.address,
      accountId: payer.accountInfo?.account?.id,
      kind: ESwapQuoteKind.SELL,
      requote: true,
      receivingAddress: receiver.address,
    })
}
