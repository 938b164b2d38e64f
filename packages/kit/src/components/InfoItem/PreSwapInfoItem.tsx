import { isValidElement, type ReactNode } from 'react'
import { SizableText, XStack } from '@components/index'
import { InfoItemLabel } from './InfoItemLabel'

/** One fact of the order, with more about it behind the icon. */
export function PreSwapInfoItem({
  title,
  value,
  popoverContent,
  titleEnd,
  flexWrap,
}: {
  title: string
  value: ReactNode
  popoverContent?: ReactNode
  /** In place of the icon for `popoverContent`. */
  titleEnd?: ReactNode
  /** For a value that would be hard to read in two lines. */
  flexWrap?: 'wrap'
}) {
  return (
    <XStack
      alignItems="center"
      justifyContent="space-between"
      columnGap="$3"
      minHeight="$8"
      flexWrap={flexWrap}
      alignContent="center"
      $xs={{ flexWrap: 'wrap' }}
    >
      <XStack alignItems="center" flexShrink={0} maxWidth="65%">
        <InfoItemLabel title={title} questionMarkContent={popoverContent} />
        {titleEnd}
      </XStack>
      {isValidElement(value) ? (
        value
      ) : (
        <SizableText size="$bodyMdMedium" textAlign="right" flexShrink={1}>
          {value}
        </SizableText>
      )}
    </XStack>
  )
}
