import { useEffect } from 'react'
import { useDebouncedCallback } from '@kit/hooks/useDebouncedCallback'
import { useRouteIsFocused } from '@kit/hooks/useRouteIsFocused'
import {
  useSwapActions,
  useSwapFromTokenAmountAtom,
  useSwapLimitPriceUseRateAtom,
  useSwapQuoteCurrentSelectAtom,
  useSwapSelectedFromTokenBalanceAtom,
  useSwapSelectFromTokenAtom,
  useSwapSelectToTokenAtom,
} from '@kit/states/jotai/contexts/swap'
import { ESwapDirectionType } from '@shared/enums/swap'
import { useSwapAddressInfo } from './useSwapAddressInfo'

/** Keeps the form's warnings up to date while it is in front. */
export function useSwapWarningCheck(): void {
  const actions = useSwapActions()
  const isFocused = useRouteIsFocused()
  const [fromToken] = useSwapSelectFromTokenAtom()
  const [fromAmount] = useSwapFromTokenAmountAtom()
  const [toToken] = useSwapSelectToTokenAtom()
  const [balance] = useSwapSelectedFromTokenBalanceAtom()
  const [quote] = useSwapQuoteCurrentSelectAtom()
  const [limitPrice] = useSwapLimitPriceUseRateAtom()
  const payer = useSwapAddressInfo(ESwapDirectionType.FROM)
  const receiver = useSwapAddressInfo(ESwapDirectionType.TO)
  const check = useDebouncedCallback(
    // The account may go while the check runs.
    () => void actions.current.checkSwapWarning(payer, receiver).catch(() => undefined),
    300,
  )
  useEffect(() => {
    if (isFocused) check()
  }, [isFocused, fromToken, fromAmount, toToken, balance, quote, limitPrice, payer, receiver, check])
}
