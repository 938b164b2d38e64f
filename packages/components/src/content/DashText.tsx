/*
 * Puts a thin strip under a text and paints the dashes on it as a repeating gradient.
 */
import { SizableText, type SizableTextProps } from '../primitives/SizableText'
import { Stack, YStack } from '../primitives/stacks'
import { readColorToken } from '../style/colorTokens'
import type { ColorValue } from '../style/settings'

export type DashTextProps = SizableTextProps & {
  dashLength?: number
  dashGap?: number
  dashThickness?: number
  dashColor?: ColorValue
  /** The most dashes there are. */
  length?: number
}

/** A text underlined with dashes, for words that are explained somewhere. */
export function DashText({
  dashLength = 3,
  dashGap = 2,
  dashThickness = 1,
  dashColor = '$textSubdued',
  length = 200,
  ...props
}: DashTextProps) {
  // The gradient is raw CSS, so a colour token is resolved first; a colour that isn't found is
  // used as given.
  const color = readColorToken(dashColor) ?? dashColor
  // By default 3 + 2 = 5px, so 200 dashes limit the strip to 1000px.
  const step = dashLength + dashGap
  return (
    <YStack alignSelf="flex-start">
      <SizableText pb="$0.2" {...props} />
      {length > 0 && (
        <Stack
          height={dashThickness}
          maxWidth={length * step}
          backgroundImage={`repeating-linear-gradient(90deg,${color} 0 ${dashLength}px,transparent 0 ${step}px)`}
        />
      )}
    </YStack>
  )
}
