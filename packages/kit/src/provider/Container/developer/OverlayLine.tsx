/*
 * A small line of text for the overlay's inverse background.
 */
import { SizableText } from '@components/index'

export const OverlayLine = ({ children }: { children: string }) => (
  <SizableText size="$bodyXs" color="$textInverse">
    {children}
  </SizableText>
)
