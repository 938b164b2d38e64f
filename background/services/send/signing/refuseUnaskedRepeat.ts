import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { VaultBase } from '@chains/base/VaultBase'
import { KelvraError } from '@shared/errors'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import type { DecodedTx } from '@shared/types/decodedTx'
import { getApiAccount } from '../../account/queries/getApiAccount'
import { checkIsInstead } from '../../journal/compareTransfers'
import { findHiddenTransfer } from '../../journal/findHiddenTransfer'

/**
 * The page asks before it pays the same beside a payment that was given up. A server may tell the number that makes it a
 * second one only now, after the user has confirmed, or that the first one got in.
 */
export async function refuseUnaskedRepeat({
  backgroundApi,
  vault,
  shownTx,
  decodedTx,
  begunAt,
}: {
  backgroundApi: BackgroundApi
  vault: VaultBase
  /** As it was when the user confirmed it. */
  shownTx: () => Promise<DecodedTx>
  /** As it will be signed. */
  decodedTx: DecodedTx
  begunAt: number
}): Promise<void> {
  const { accountId, networkId } = vault
  const account = await getApiAccount({ accountId, networkId, backgroundApi })
  const row = await backgroundApi.simpleDb.localHistory.getAccount(account)
  const findRepeated = (tx: DecodedTx) => findHiddenTransfer({ vault, row, decodedTxs: [tx] })
  const hasTurnedUp = [...row.pendingTxs, ...row.confirmedTxs].some(
    (tx) =>
      checkIsInstead({ decodedTx }, tx) &&
      backgroundApi.serviceJournal.hasTurnedUp({ id: tx.originalId ?? tx.id, since: begunAt }),
  )
  const isUnasked = (await findRepeated(decodedTx)) && !(await findRepeated(await shownTx()))
  if (!hasTurnedUp && !isUnasked) return
  const message = appLocale.intl.formatMessage({ id: ETranslations.send_changed_since })
  throw new KelvraError({ autoToast: true, message })
}
