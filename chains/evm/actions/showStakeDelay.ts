/*
 * Turns the delay in a staking call's data into one labelled line for the confirmation, or into no
 * line at all. The data is read only where an action is an internal staking order, and the seconds
 * found there are split into units and written in the app's locale.
 */
import { translate } from '@chains/display/confirmation/translate'
import { EParseTxComponentType } from '@shared/enums/txDisplay'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import type { DecodedTxAction } from '@shared/types/decodedTx'
import type { TxDisplayComponent } from '@shared/types/txDisplay'
import { readEarnCall } from '../decoder/readEarnCall'

const units = [
  ['day', 86_400],
  ['hour', 3600],
  ['minute', 60],
  ['second', 1],
] as const

/** Whole, as in "1 day 12 hours". */
function writeDuration(seconds: number): string {
  // 129600 seconds give the counts 1, 12, 0 and 0: what whole days leave over is 43200, which is
  // 12 hours.
  const counts = units.map(([unit, length], index) => {
    const rest = index === 0 ? seconds : seconds % units[index - 1][1]
    return { unit, count: Math.floor(rest / length) }
  })
  const filled = counts.filter(({ count }) => count > 0)
  // A delay of 0 fills no unit, so the smallest one stays and the line says 0 seconds instead of
  // nothing.
  return (filled.length > 0 ? filled : counts.slice(-1))
    .map(({ unit, count }) =>
      appLocale.intl.formatNumber(count, { style: 'unit', unit, unitDisplay: 'long' }),
    )
    .join(' ')
}

/** The stake's owner signs how long it stays locked once it is asked back: a server could make that a century. */
export function showStakeDelay({
  actions,
  data = '',
}: {
  actions: DecodedTxAction[]
  data?: string
}): TxDisplayComponent[] {
  const isOrder = actions.some(({ assetTransfer }) => assetTransfer?.isInternalStaking)
  const delay = isOrder ? readEarnCall(data)?.delay : undefined
  if (delay === undefined) return []
  const label = translate(ETranslations.earn_unstaking_period)
  return [{ type: EParseTxComponentType.Default, label, value: writeDuration(Number(delay)) }]
}
