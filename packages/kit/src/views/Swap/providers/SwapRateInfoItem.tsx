/*
 * Writes the rate between two tokens as one line and turns it round on a press. The direction is
 * the only state; number and names follow from it on each render, so a new rate keeps the
 * direction that the user chose.
 */
import { useState } from 'react'
import { Icon, listItemPressStyle, SizableText, XStack } from '@components/index'
import { formatWholeAmount } from '@shared/numbers/formatWholeAmount'
import { toDecimal } from '@shared/numbers/toDecimal'
import { writeRate } from '@shared/numbers/writeRate'
import { cleanTokenSymbol } from '@shared/tokens/cleanTokenText'
import type { SwapToken } from '@shared/types/swapToken'

/**
 * A token that isn't there yet gives an empty name and no failure.
 */
const nameOf = (token: SwapToken | undefined) => cleanTokenSymbol(token?.symbol ?? '')

/** What one token is worth in the other. A press turns it round. */
export function SwapRateInfoItem({
  rate,
  fromToken,
  toToken,
  isWhole = false,
  textAlign,
}: {
  /** Units of `toToken` for one of `fromToken`. */
  rate?: string | number
  fromToken?: SwapToken
  toToken?: SwapToken
  /** The user set the rate, and is shown each digit of it. */
  isWhole?: boolean
  textAlign?: 'right'
}) {
  const [isTurned, setIsTurned] = useState(false)
  // A missing or empty rate counts as 0.
  const known = toDecimal(rate || 0)
  // 2500 turns into 1 / 2500 = 0.0004. Zero can't be divided by and stays 0 either way.
  const shown = isTurned && known.gt(0) ? toDecimal(1).div(known) : known
  const [one, other] = isTurned ? [toToken, fromToken] : [fromToken, toToken]
  // Each digit is shown only in the direction that was set: turned, 3 becomes 0.333… without an
  // end.
  const worth = (isWhole && !isTurned ? formatWholeAmount : writeRate)(shown.toFixed())
  return (
    <XStack
      role="button"
      alignItems="center"
      gap="$1"
      flexShrink={1}
      borderRadius="$2"
      hitSlop={{ top: 10, bottom: 10 }}
      {...listItemPressStyle}
      onPress={() => setIsTurned(!isTurned)}
    >
      <SizableText
        size="$bodyMdMedium"
        flexShrink={1}
        fontVariant="tabular-nums"
        textAlign={textAlign}
        userSelect="none"
      >
        {`1 ${nameOf(one)} = ${worth} ${nameOf(other)}`}
      </SizableText>
      <Icon name="SwitchHorOutline" size="$4" color="$iconSubdued" flexShrink={0} />
    </XStack>
  )
}
