import {
  usePerpsAccountLoadingInfoAtom,
  usePerpsActiveAccountAtom,
  usePerpsActiveAccountStatusAtom,
  usePerpsActiveAccountSummaryAtom,
} from '@background/states/atoms'
import { useLasting } from '@components/index'
import { useIsLate } from '@kit/hooks/useIsLate'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { useIsPriceLive } from '../../../hooks/useIsPriceLive'
import { useIsPriceLost } from '../../../hooks/useIsPriceLost'

/** `key`: what closes, cancels or secures takes only the trading key. `all`: what opens. */
export type TradingRight = 'all' | 'key'

export type MissingStep =
  | 'loading'
  /** The account has no address on the exchange's network yet. */
  | 'address'
  | 'otherAccount'
  | 'signer'
  | 'connection'
  /** The exchange didn't say how the account stands. */
  | 'status'
  | 'deposit'
  | 'enabling'

const OWN_ATTEMPT_MS = 5000

/** What keeps the active account from trading, the first thing first. */
export function useMissingStep(right: TradingRight = 'all'): MissingStep | undefined {
  const [{ accountId, accountAddress }] = usePerpsActiveAccountAtom()
  const [{ details, canTrade, canCreateAddress }] = usePerpsActiveAccountStatusAtom()
  const [{ selectAccountLoading: isChanging, enableTradingLoading: isEnabling }] =
    usePerpsAccountLoadingInfoAtom()
  const [summary] = usePerpsActiveAccountSummaryAtom()
  const isLive = useIsPriceLive()
  const isLost = useIsPriceLost()
  // The button that makes one has to outlast the page on which a device's code is scanned.
  const isWithoutAddress = useLasting(!accountAddress && !isChanging, 500)
  const isWithoutStatus = useIsLate(Boolean(accountAddress) && isLive && !details, OWN_ATTEMPT_MS)

  if (!accountAddress) {
    if (!isWithoutAddress) return 'loading'
    return canCreateAddress ? 'address' : 'otherAccount'
  }
  if (accountId && accountHelpers.isWatchingAccount({ accountId })) return 'signer'
  if (isChanging || isEnabling) return 'loading'
  if (!isLive) return isLost ? 'connection' : 'loading'
  if (!details) return isWithoutStatus ? 'status' : 'loading'
  if (right === 'key') return details.agentOk ? undefined : 'enabling'
  const isEmpty = summary?.accountAddress === accountAddress && Number(summary.accountValue) === 0
  if (!details.activatedOk || isEmpty) return 'deposit'
  return canTrade ? undefined : 'enabling'
}
