import type { Transaction } from '@mysten/sui/transactions'
import { KelvraError } from '@shared/errors'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { describeRef, listUsedRefs } from '../payments/listUsedRefs'

export function refuseTakenCoins(): never {
  const message = appLocale.intl.formatMessage({ id: ETranslations.send_refused_coins_taken })
  throw new KelvraError({ message })
}

/** Two payments over one version of a coin could lock it for a day. */
export function checkCoinsAreFree({ tx, taken }: { tx: Transaction; taken: ReadonlySet<string> }): void {
  if (listUsedRefs(tx.getData()).some((ref) => taken.has(describeRef(ref)))) refuseTakenCoins()
}
