/*
 * Shows a price with its daily change beside it, or a sentence in their place when there is no
 * price.
 */
import { useIntl } from 'react-intl'
import { SizableText, XStack } from '@components/index'
import { Currency } from '@kit/components/Currency/Currency'
import { ETranslations } from '@shared/locale/ETranslations'
import { PriceChangePercentage } from './PriceChangePercentage'

type PriceHeadingProps = {
  /** Missing for what was never traded. */
  price?: string
  /** Of a day, in percent. */
  change?: string
}

/** What the page's token costs. */
export function PriceHeading({ price, change }: PriceHeadingProps) {
  const { formatMessage } = useIntl()
  // The check is on the string: "0" is a price and gets drawn, while an empty string counts as
  // missing. Without a price, a change that was passed isn't shown either.
  return (
    <XStack gap="$2" alignItems="baseline" flexWrap="wrap">
      {price ? (
        <>
          <Currency size="$heading3xl" formatter="price">
            {price}
          </Currency>
          <PriceChangePercentage size="$bodyLgMedium">{change}</PriceChangePercentage>
        </>
      ) : (
        <SizableText size="$bodyLg" color="$textSubdued">
          {formatMessage({ id: ETranslations.market_never_traded })}
        </SizableText>
      )}
    </XStack>
  )
}
