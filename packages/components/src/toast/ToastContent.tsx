/*
 * Lays out a toast's inside: an optional icon at the left, and beside it the title, the message
 * and a row of actions. RenderLines draws nothing for a title or message that is missing, so each
 * part may be left out.
 */
import type { ReactNode } from 'react'
import { Stack, XStack, YStack } from '../primitives/stacks'
import type { SizeValue } from '../style/settings'
import { useMedia } from '../style/useMedia'
import { RenderLines } from './RenderLines'

type ToastContentProps = {
  title?: string
  message?: string
  icon?: ReactNode
  maxWidth?: SizeValue
  actions?: ReactNode
  actionsAlign?: 'left' | 'right'
}

export function ToastContent({
  title,
  message,
  icon,
  maxWidth,
  actions,
  actionsAlign = 'right',
}: ToastContentProps) {
  const { md } = useMedia()
  // The height stops at the window's less 200px, so 600px in a window 800px high, and what goes
  // beyond is cut off rather than scrolled. Actions stand at the right unless actionsAlign is
  // 'left'.
  return (
    <XStack gap="$2" width={maxWidth} maxHeight="calc(100dvh - 200px)" overflow="hidden">
      {icon && (
        <Stack width="$5.5" height="$5.5" justifyContent="center">
          {icon}
        </Stack>
      )}
      <YStack flex={1} gap="$1">
        <RenderLines color="$text" size="$headingSm">
          {title}
        </RenderLines>
        <RenderLines color="$textSubdued" size={md ? '$bodySm' : '$bodyMd'}>
          {message}
        </RenderLines>
        {actions && (
          <XStack
            gap="$2"
            pt="$3"
            pr="$0.5"
            pb="$0.5"
            justifyContent={actionsAlign === 'left' ? 'flex-start' : 'flex-end'}
          >
            {actions}
          </XStack>
        )}
      </YStack>
    </XStack>
  )
}
