/*
 * Shows the smaller line beneath a change. A missing or empty description becomes a dash, which
 * keeps the line's height.
 */
import type { ReactNode } from 'react'
import { SizableText } from '@components/index'

export const TxActionCommonChangeDescription = ({ changeDescription }: { changeDescription?: ReactNode }) => (
  <SizableText
    size="$bodyMd"
    color="$textSubdued"
    numberOfLines={1}
    textAlign="right"
    fontVariant="tabular-nums"
  >
    {changeDescription || '-'}
  </SizableText>
)
