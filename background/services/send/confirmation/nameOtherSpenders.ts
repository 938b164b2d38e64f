import { EParseTxComponentType } from '@shared/enums/txDisplay'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { DecodedTx } from '@shared/types/decodedTx'
import type { TxDisplayAddress } from '@shared/types/txDisplay'

/**
 * Among several transactions, an approval has no word of who may take the tokens: as a rule it is whom the next one calls.
 * A server could have somebody else approved there, who is named.
 */
export function nameOtherSpenders(decodedTxs: DecodedTx[]): DecodedTx[] {
  if (decodedTxs.length < 2) return decodedTxs
  const called = new Set(decodedTxs.map(({ to }) => to?.toLowerCase()))
  const label = appLocale.intl.formatMessage({ id: ETranslations.sig_approve_to_label })
  return decodedTxs.map((tx) => {
    const others = tx.actions.flatMap(({ tokenApprove }): TxDisplayAddress[] => {
      if (!tokenApprove || toDecimal(tokenApprove.amount).isZero()) return []
      const { spender: address } = tokenApprove
      if (called.has(address.toLowerCase())) return []
      return [{ type: EParseTxComponentType.Address, label, address, tags: [], isNavigable: true }]
    })
    if (!tx.txDisplay || others.length === 0) return tx
    return { ...tx, txDisplay: { ...tx.txDisplay, components: [...tx.txDisplay.components, ...others] } }
  })
}
