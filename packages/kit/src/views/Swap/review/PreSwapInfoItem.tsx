import { isValidElement, type ReactNode } from 'react'
import { IconButton, Popover, SizableText, Stack, XStack } from '@components/index'

const isText = (content: ReactNode) => typeof content === 'string' || typeof content === 'number'

/** One fact of the order, with more about it behind the icon. */
export function PreSwapInfoItem({
  title,
  value,
  popoverContent,
  titleEnd,
}: {
  title: string
  value: ReactNode
  popoverContent?: ReactNode
  /** In place of the icon for `popoverContent`. */
  titleEnd?: ReactNode
}) {
  return (
    <XStack
      alignItems="center"
      justifyContent="space-between"
      columnGap="$3"
      minHeight="$8"
      $xs={{ flexWrap: 'wrap' }}
    >
      <XStack alignItems="center" flexShrink={0} maxWidth="65%">
        <SizableText size="$bodyMd" color="$textSubdued" flexShrink={1}>
          {title}
        </SizableText>
        {titleEnd}
        {popoverContent && (
          <Popover
            title={title}
            renderTrigger={
              <IconButton icon="InfoCircleOutline" title={title} variant="tertiary" size="small" />
            }
            renderContent={
              <Stack p="$5">
                {isText(popoverContent) ? <SizableText>{popoverContent}</SizableText> : popoverContent}
              </Stack>
            }
          />
        )}
      </XStack>
      {isValidElement(value) ? (
        value
      ) : (
        <SizableText size="$bodyMdMedium" textAlign="right" flexShrink={1} wordBreak="break-word">
          {value}
        </SizableText>
      )}
    </XStack>
  )
}
