import { useShareOfBalance } from '@kit/hooks/swap/useShareOfBalance'
import {
  useSwapFromTokenAmountAtom,
  useSwapSelectedFromTokenBalanceAtom,
  useSwapSelectFromTokenAtom,
  useSwapToTokenAmountAtom,
} from '@kit/states/jotai/contexts/swap'

/** The amount to pay: typed, or as a share of what there is. */
export function usePayAmount() {
  const [token] = useSwapSelectFromTokenAtom()
  const [{ value, isInput }, setAmount] = useSwapFromTokenAmountAtom()
  const [, setReceived] = useSwapToTokenAmountAtom()
  const [balance] = useSwapSelectedFromTokenBalanceAtom()
  const countShare = useShareOfBalance(token, balance)

  const change = (next: string) => {
    setAmount({ value: next, isInput: true })
    // What an offer had filled in belongs to the amount before.
    setReceived({ value: '', isInput: false })
  }
  const selectShare = (percent: number) => {
    const share = countShare(percent)
    if (share !== undefined) change(share)
  }
  return { token, value, isInput, balance, change, selectShare }
}
