import { perpsActiveAccountStatusAtom } from '@background/states/atoms'
import { KelvraAppError } from '@shared/errors'
import { ETranslations } from '@shared/locale/ETranslations'

/**
 * `account`: approvals, which set up the rest, and withdrawals. `key`: what closes, cancels or secures. `all`: what
 * opens. Whoever has money or positions there always gets them out.
 */
export type PerpsRight = 'account' | 'key' | 'all'

export const createAccountChangedError = () =>
  new KelvraAppError({ key: ETranslations.perp_account_changed_msg })

export const createNotEnabledError = () =>
  new KelvraAppError({ key: ETranslations.perp_trading_not_enabled_msg })

/** The account for which an action goes out, and whether the builder may be named in its orders. */
export async function checkAccountCanTrade({
  right,
  accountAddress: seen,
}: {
  right: PerpsRight
  /** The account that the user saw. */
  accountAddress?: string
}): Promise<{ accountAddress: string; isBuilderFeeApproved: boolean }> {
  const { accountAddress, details, canTrade } = await perpsActiveAccountStatusAtom.get()
  if (!accountAddress || (seen !== undefined && seen.toLowerCase() !== accountAddress)) {
    throw createAccountChangedError()
  }
  const isAllowed = { account: true, key: details?.agentOk === true, all: canTrade }[right]
  if (!isAllowed) throw createNotEnabledError()
  return { accountAddress, isBuilderFeeApproved: details?.builderFeeOk === true }
}
