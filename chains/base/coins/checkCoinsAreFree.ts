import { KelvraError } from '@shared/errors'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import type { VaultAccountBase } from '../VaultAccountBase'
import { describeCoin } from './describeCoin'
import { getSentTxs } from './getSentTxs'
import { listTakenCoins } from './listTakenCoins'

/** Another payment of the account may have taken them while the user was asked. */
export async function checkCoinsAreFree({
  vault,
  coins,
  uuid,
}: {
  vault: VaultAccountBase
  coins: readonly { txid: string; vout: number }[]
  /** Of the payment that is to have them. */
  uuid?: string
}): Promise<void> {
  const taken = listTakenCoins({ sent: await getSentTxs(vault), exceptUuid: uuid })
  if (!coins.map(describeCoin).some((coin) => taken.has(coin))) return
  throw new KelvraError({
    message: appLocale.intl.formatMessage({ id: ETranslations.send_refused_coins_taken }),
  })
}
