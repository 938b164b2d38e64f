import { YStack, type SizableTextProps } from '@components/index'
import type { TokenIdentity } from '@shared/tokens/knownTokens'
import { writeTokenAmount } from '@shared/tokens/writeTokenAmount'
import { NumberSizeableTextWrapper } from '../NumberSizeableTextWrapper/NumberSizeableTextWrapper'
import { NamesakeContract } from '../Token/NamesakeContract'

type TokenAmountProps = Omit<SizableTextProps, 'children'> & {
  /** In token units, or a word in its place. */
  amount: string
  token: TokenIdentity
  sign?: '+' | '-'
  hideValue?: boolean
}

/** How much of which token, to the last digit. One that only goes by a well-known name shows its contract. */
export const TokenAmount = ({ amount, token, sign, ...props }: TokenAmountProps) => (
  <YStack flexShrink={1} minWidth={0}>
    <NumberSizeableTextWrapper {...props}>
      {writeTokenAmount({ amount, symbol: token.symbol, sign })}
    </NumberSizeableTextWrapper>
    <NamesakeContract isShort={false} color="$textSubdued" token={token} />
  </YStack>
)
