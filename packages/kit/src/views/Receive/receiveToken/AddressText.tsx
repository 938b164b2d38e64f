/*
 * Prints a whole address as selectable text that may break at any character, with both ends
 * emphasised.
 */
import { SizableText } from '@components/index'

/**
 * Characters taken from each end: an address of 42 characters is split into 6, 30 and 6.
 */
const shownEnds = 6

/** In full, with the ends strong: by them people compare addresses. */
export function AddressText({ address }: { address: string }) {
  const end = (text: string) => (
    <SizableText size="$bodyLgMedium" fontFamily="$monoMedium" color="$text">
      {text}
    </SizableText>
  )
  return (
    <SizableText
      size="$bodyLg"
      fontFamily="$monoRegular"
      color="$textSubdued"
      textAlign="center"
      wordBreak="break-all"
      userSelect="text"
      maxWidth={264}
      testID="receive-address"
    >
      {end(address.slice(0, shownEnds))}
      {address.slice(shownEnds, -shownEnds)}
      {end(address.slice(-shownEnds))}
    </SizableText>
  )
}
