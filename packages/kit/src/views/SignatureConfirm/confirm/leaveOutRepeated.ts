import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import type { DecodedTx } from '@shared/types/decodedTx'
import type { UnsignedTx } from '@shared/types/unsignedTx'

/** Of two warnings that a swap can't be read, the one that says more stands with what the transaction does. */
export function leaveOutRepeated({
  warnings,
  unsignedTxs,
  decodedTxs,
}: {
  warnings: string[]
  unsignedTxs: UnsignedTx[]
  decodedTxs: DecodedTx[]
}): string[] {
  const alerts = decodedTxs.flatMap(({ txDisplay }) => txDisplay?.alerts ?? [])
  const repeated = unsignedTxs.flatMap(({ swapInfo }) => {
    if (!swapInfo) return []
    const { providerName: provider } = swapInfo.swapBuildResData.result.info
    const write = (id: ETranslations) => appLocale.intl.formatMessage({ id }, { provider })
    const isSaid = alerts.includes(write(ETranslations.swap_built_unchecked))
    return isSaid ? [write(ETranslations.swap_built_unreadable)] : []
  })
  return warnings.filter((warning) => !repeated.includes(warning))
}
