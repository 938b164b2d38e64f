import { currencyPersistAtom, settingsPersistAtom } from '@background/states/atoms'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { numberFormat } from '@shared/numbers/numberFormat'
import { toDecimal } from '@shared/numbers/toDecimal'
import { askQuestion } from './askQuestion'

/** Tiny fees, such as those of rollups, double all the time, and nobody minds. */
const smallRise = { dollars: 0.5, coinsWithoutPrice: 0.00001 }
/** Whoever names a false fee also names the coin's price, which would make any leap a small one. */
const mostTimesByPrice = 20

/**
 * Asks before a fee is paid that has come to more than twice what its payer has read. Fees move a little, but a server
 * could name a low one first, and then another.
 */
export async function confirmFeeRise({
  read,
  now,
  coin: { nativeSymbol: tokenSymbol, nativeTokenPrice = 0 },
  isWanted,
}: {
  /** In coins. Missing where none was shown. */
  read?: string
  now: string
  /** Its price is in the user's currency. */
  coin: { nativeSymbol?: string; nativeTokenPrice?: number }
  /** Whether whoever confirmed it still has it before them. */
  isWanted: () => boolean
}): Promise<boolean> {
  if (!toDecimal(now).gt(toDecimal(read).times(2))) return true
  const [{ currencyInfo }, { currencyMap }] = await Promise.all([
    settingsPersistAtom.get(),
    currencyPersistAtom.get(),
  ])
  const rate = currencyInfo.id === 'usd' ? 1 : currencyMap[currencyInfo.id]?.value
  const rise = toDecimal(now).minus(toDecimal(read))
  const dollars = rise.times(nativeTokenPrice).div(toDecimal(rate))
  const mayBePriced = dollars.gt(0) && toDecimal(now).lte(toDecimal(read).times(mostTimesByPrice))
  const isSmall = dollars.lt(smallRise.dollars) && (mayBePriced || rise.lt(smallRise.coinsWithoutPrice))
  if (isSmall) return true

  const { intl } = appLocale
  const write = (coins = '') =>
    numberFormat(coins, { formatter: 'payment', formatterOptions: { tokenSymbol, keepLeadingZero: true } })
  return askQuestion({
    isWanted,
    icon: 'ErrorOutline',
    tone: 'warning',
    title: intl.formatMessage({ id: ETranslations.fee_risen_title }),
    description: intl.formatMessage(
      { id: ETranslations.fee_risen_desc },
      { before: write(read), now: write(now) },
    ),
    onConfirmText: intl.formatMessage({ id: ETranslations.global_continue }),
  })
}
