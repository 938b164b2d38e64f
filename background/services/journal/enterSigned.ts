/*
 * Builds what the journal stores for a signed payment, without storing or sending it here. The
 * vault makes the history entry, and describeReplacement adds what carries over from a pending
 * transaction that this one replaces. The claims come last, because they are read from the
 * finished entry. Entry and payment are then returned together under the key of the account.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { settingsPersistAtom } from '@background/states/atoms'
import { hasEarnOrder } from '@chains/display'
import { vaultFactory } from '@chains/vaultFactory'
import { buildAccountLocalAssetsKey } from '@shared/accounts/accountKeys'
import { checkIsRecent } from '@shared/helpers/checkIsRecent'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import type { DecodedTx } from '@shared/types/decodedTx'
import type { KeptPayment } from '@shared/types/keptPayment'
import type { ReplaceTxInfo } from '@shared/types/replaceTxInfo'
import type { SignedTx } from '@shared/types/signedTx'
import { getApiAccount } from '../account/queries/getApiAccount'
import type { Entry } from './createJournal'
import { describeReplacement } from './describeReplacement'
import { encryptEncodedTx } from './encryptEncodedTx'

export type SignedPayment = Pick<KeptPayment, 'signature' | 'rawTxType' | 'tronResourceRentalInfo'> & {
  accountId: string
  networkId: string
  signedTx: SignedTx
  decodedTx: DecodedTx
  replaceTxInfo?: ReplaceTxInfo
  hasNextNonce?: boolean
}

/** Coins that came later aren't in an older balance. */
const freshMs = getTimeDurationMs({ minute: 1 })

/** A signed transaction as the journal keeps it: its entry in the history, and what is needed to send it again. */
export async function enterSigned({
  backgroundApi,
  accountId,
  networkId,
  signedTx,
  decodedTx,
  replaceTxInfo,
  hasNextNonce,
  ...extras
}: SignedPayment & { backgroundApi: BackgroundApi }): Promise<Entry> {
  const [vault, account, { currencyInfo }] = await Promise.all([
    vaultFactory.getVault({ accountId, networkId }),
    getApiAccount({ backgroundApi, accountId, networkId }),
    settingsPersistAtom.get(),
  ])
  // Without replaceTxInfo the third result is undefined, so nothing carries over and the actions
  // are those of decodedTx. The same default holds for a cancellation, for which
  // describeReplacement returns no actions. They are taken out of the rest here because they
  // belong to the payment, not to the entry.
  const [historyTx, encodedTxEncrypted, { actions = decodedTx.actions, ...replacement } = {}] =
    await Promise.all([
      vault.buildHistoryTx({ ...account, decodedTx, signedTx, isSigner: true, isLocalCreated: true }),
      encryptEncodedTx({ backgroundApi, networkId, signedTx }),
      replaceTxInfo && describeReplacement({ backgroundApi, account, replaceTxInfo }),
    ])
  const { swapInfo = replacement.swapInfo } = signedTx
  // Whoever built it may have put something else in the order's place, which must not be told of as the order.
  const ownOrder = hasEarnOrder([decodedTx]) ? signedTx.stakingInfo : undefined
  const stakingInfo = ownOrder ?? replacement.stakingInfo
  // The order matters: stakingInfo and swapInfo come after the replacement's fields, or the
  // inherited values would overwrite the payment's own.
  const tx: AccountHistoryTx = {
    ...historyTx,
    ...replacement,
    stakingInfo,
    swapInfo,
    decodedTx: { ...historyTx.decodedTx, encodedTxEncrypted, currency: currencyInfo.id },
  }
  const claims = await vault.describeClaims(tx)
  const { balance, readAt } =
    backgroundApi.serviceAccountProfile.readBalances.get(`${accountId} ${networkId}`) ?? {}
  // Needs a balance that was read recently enough and a spend strictly above it: with a balance of
  // 5, a spend of 5 is covered and 5.1 is not. An unknown or older balance proves nothing, so the
  // payment then goes without the mark.
  const isUncovered =
    balance !== undefined && checkIsRecent(readAt, freshMs) && toDecimal(claims.spends[''] ?? 0).gt(balance)
  const payment = { ...extras, signedTx, claims, signedAt: Date.now(), actions, hasNextNonce }
  return {
    key: buildAccountLocalAssetsKey(account),
    tx,
    payment: { ...payment, ...(isUncovered && { isUncovered }) },
    hasNextNonce,
  }
}
