/*
 * Shows an amount through `Currency`, with a plus behind it when `isPart` is set. Both take the
 * same `textProps`, so the plus matches the amount in size.
 */
import { useIntl } from 'react-intl'
import { useSettingsValuePersistAtom } from '@background/states/atoms'
import { SizableText, XStack, type SizableTextProps } from '@components/index'
import { Currency } from '@kit/components/Currency/Currency'
import { ETranslations } from '@shared/locale/ETranslations'
import type { Worth } from './getAccountWorth'

type KnownWorthProps = Pick<SizableTextProps, 'size' | 'numberOfLines'> & {
  worth: Omit<Worth, 'currency'> & { currency?: string }
}

/** An amount in a list's row. One that leaves tokens out, as nobody knows their price, has a plus behind it. */
export function KnownWorth({ worth: { amount, currency, isPart }, ...textProps }: KnownWorthProps) {
  const { formatMessage } = useIntl()
  const [{ hideValue }] = useSettingsValuePersistAtom()
  const text = (
    <Currency {...textProps} color="$textSubdued" hideValue sourceCurrency={currency}>
      {amount}
    </Currency>
  )
  // Hiding values drops the plus too: 12.5 with `isPart` set shows as the amount and a plus, but
  // once hidden it has none.
  if (!isPart || hideValue) return text
  // A plus alone says little when read out, so it carries a label.
  return (
    <XStack alignItems="center" minWidth={0}>
      {text}
      <SizableText
        {...textProps}
        color="$textSubdued"
        role="img"
        aria-label={formatMessage({ id: ETranslations.wallet_total_without_unpriced })}
      >
        +
      </SizableText>
    </XStack>
  )
}
