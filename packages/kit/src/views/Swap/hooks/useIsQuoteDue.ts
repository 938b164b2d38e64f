import {
  useSwapFromTokenAmountAtom,
  useSwapQuoteActionLockAtom,
  useSwapSelectFromTokenAtom,
  useSwapSelectToTokenAtom,
  useSwapToTokenAmountAtom,
} from '@kit/states/jotai/contexts/swap'
import { ESwapDirectionType, ESwapQuoteKind } from '@shared/enums/swap'
import { equalTokenNoCaseSensitive } from '@shared/tokens/compareTokens'
import { useSwapAddressInfo } from './useSwapAddressInfo'

/** An amount was just typed: it is asked about once it stands still. Until then, nobody has refused it. */
export function useIsQuoteDue(): boolean {
  const [fromToken] = useSwapSelectFromTokenAtom()
  const [toToken] = useSwapSelectToTokenAtom()
  const [{ value: fromAmount }] = useSwapFromTokenAmountAtom()
  const [{ value: toAmount }] = useSwapToTokenAmountAtom()
  const [asked] = useSwapQuoteActionLockAtom()
  const { networkId, accountInfo } = useSwapAddressInfo(ESwapDirectionType.FROM)
  const canAsk = accountInfo?.ready && fromToken && networkId === fromToken.networkId
  if (!canAsk || equalTokenNoCaseSensitive({ token1: fromToken, token2: toToken })) return false
  return asked.kind === ESwapQuoteKind.BUY
    ? asked.toTokenAmount !== toAmount
    : asked.fromTokenAmount !== fromAmount
}
