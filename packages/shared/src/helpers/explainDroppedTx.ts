import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'

/** Why a payment never got into a block. */
export function explainDroppedTx({
  hasRunOut,
  replacedBy,
  refusal,
  sending,
}: Pick<AccountHistoryTx, 'hasRunOut' | 'replacedBy' | 'refusal' | 'sending'>): string | undefined {
  const write = (id: ETranslations) => appLocale.intl.formatMessage({ id })
  if (sending) return write(ETranslations.send_held_back)
  if (hasRunOut) return write(ETranslations.send_ran_out)
  if (!replacedBy) return refusal
  if (!replacedBy.txid) return write(ETranslations.send_replaced_unknown)
  return write(
    replacedBy.isSamePayment ? ETranslations.send_replaced_same : ETranslations.send_replaced_other,
  )
}
