/*
 * Writes an amount with its sign and symbol, and under it the contract if the token is a namesake.
 * The short form stands in the row only where shortening changes the number, and an icon beside it
 * then opens the full text.
 */
import { useIntl } from 'react-intl'
import { Popover, XStack, YStack, type SizableTextProps } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { writeBalance } from '@shared/numbers/writeBalance'
import { writePayment } from '@shared/numbers/writePayment'
import type { TokenIdentity } from '@shared/tokens/knownTokens'
import { cleanTokenSymbol } from '@shared/tokens/cleanTokenText'
import { writeTokenAmount } from '@shared/tokens/writeTokenAmount'
import { NumberSizeableTextWrapper } from '../NumberSizeableTextWrapper/NumberSizeableTextWrapper'
import { NamesakeContract } from '../Token/NamesakeContract'

type TokenAmountProps = Omit<SizableTextProps, 'children'> & {
  /** In token units, or a word in its place. */
  amount: string
  token: TokenIdentity
  sign?: '+' | '-'
  /**
   * Reaches the row's amount through the rest props and the popover's by hand. Both need it, or
   * the popover would tell what the row hides.
   */
  hideValue?: boolean
  /** Cut, with all digits behind the icon. */
  isShort?: boolean
}

/** How much of which token, to the last digit. One that only goes by a well-known name shows its contract. */
export function TokenAmount({ amount, token, sign, isShort = false, ...props }: TokenAmountProps) {
  const { formatMessage } = useIntl()
  // Made in both cases: it is the row's text when nothing is cut, and the popover's when something
  // is.
  const exact = writeTokenAmount({ amount, symbol: token.symbol, sign })
  // Compares the two ways of writing the bare amount. If they agree, nothing is lost, so the exact
  // text stays and no icon is drawn.
  const isCut = isShort && writeBalance(amount) !== writePayment(amount)
  return (
    <YStack flexShrink={1} minWidth={0}>
      <XStack alignItems="center" gap="$1">
        <NumberSizeableTextWrapper flexShrink={1} {...props}>
          {isCut ? `${sign ?? ''}${writeBalance(amount)} ${cleanTokenSymbol(token.symbol ?? '')}` : exact}
        </NumberSizeableTextWrapper>
        {isCut && (
          <Popover.Tooltip
            title={formatMessage({ id: ETranslations.global_exact_amount })}
            renderContent={
              <YStack p="$5">
                <NumberSizeableTextWrapper hideValue={props.hideValue} size="$bodyLg" userSelect="text">
                  {exact}
                </NumberSizeableTextWrapper>
              </YStack>
            }
          />
        )}
      </XStack>
      <NamesakeContract isShort={false} color="$textSubdued" token={token} />
    </YStack>
  )
}
