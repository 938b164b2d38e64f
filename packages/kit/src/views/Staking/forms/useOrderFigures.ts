import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useDebounce } from '@kit/hooks/useDebounce'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import type { ECheckAmountActionType } from '@shared/enums/earn'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { EarnFeeEstimate, EarnTransactionConfirmation } from '@shared/types/earn'
import type { EarnForm } from './useEarnForm'

type Figures = {
  /** To which they belong. */
  order: string
  /** Why the provider doesn't take the amount. */
  refusal?: string
  confirmation?: EarnTransactionConfirmation
  fee?: EarnFeeEstimate
}

/** What the server says of an amount, once the user has typed it. */
export function useOrderFigures({
  form: { product, account },
  action,
  amount,
  withdrawAll = false,
  identity,
}: {
  form: EarnForm
  action: ECheckAmountActionType
  /** Empty for one that can't be ordered anyway. */
  amount: string
  withdrawAll?: boolean
  identity?: string
}): Omit<Figures, 'order'> & { isLoading: boolean } {
  const { accountId, accountAddress } = account
  const { networkId, symbol, provider, vault } = product
  // All of it is one order, however it grows.
  const order = withdrawAll ? 'all' : amount
  const settledOrder = useDebounce(order, 300)
  const { result } = usePromiseResult(
    async (): Promise<Figures> => {
      const isAll = settledOrder === 'all'
      const settledAmount = isAll ? amount : settledOrder
      if (!toDecimal(settledAmount).gt(0)) return { order: settledOrder }
      const { serviceStaking } = backgroundApiProxy
      const query = { networkId, symbol, provider, action, amount: settledAmount }
      const ofVault = { ...query, protocolVault: vault }
      const [check, confirmation, fee] = await Promise.all([
        // It would take one position for a part of all. Who isn't asked now refuses the order itself.
        identity
          ? undefined
          : serviceStaking.checkAmount({ ...ofVault, accountId, withdrawAll: isAll }).catch(() => undefined),
        serviceStaking.getTransactionConfirmation({ ...query, vault, accountAddress }).catch(() => undefined),
        serviceStaking.estimateFee({ ...ofVault, accountAddress, identity }).catch(() => undefined),
      ])
      const refusal = check && check.code !== 0 ? check.message : undefined
      return { order: settledOrder, refusal, confirmation, fee }
    },
    [accountId, accountAddress, networkId, symbol, provider, vault, action, settledOrder, identity],
    { revalidateOnReconnect: true },
  )
  const isLoading = result?.order !== order
  const { order: _order, ...figures } = result ?? { order: '' }
  // Until the new ones are there, the old ones hold their places, but for what speaks against them.
  return { ...figures, refusal: isLoading ? undefined : figures.refusal, isLoading }
}
