import type { ReactNode } from 'react'
import type { ButtonProps } from '../button/Button'
import type { StackProps } from '../primitives/createStack'
import { XStack, YStack } from '../primitives/stacks'
import { PageCancelButton, type PageCancelButtonProps } from './PageCancelButton'
import { PageConfirmButton, type PageConfirmButtonProps } from './PageConfirmButton'

export type PageFooterActionsProps = Omit<StackProps, 'children'> &
  Pick<PageConfirmButtonProps, 'onConfirm'> &
  Pick<PageCancelButtonProps, 'onCancel'> & {
    onConfirmText?: string
    onCancelText?: string
    confirmButtonProps?: ButtonProps
    cancelButtonProps?: ButtonProps
    /** Takes the place of the confirm button. */
    confirmButton?: ReactNode
    buttonContainerProps?: Omit<StackProps, 'children'>
    /** What belongs to the buttons, such as a box to tick first. */
    children?: ReactNode
  }

/** The page's main actions, where a thumb reaches them. A button shows when something is said of it. */
export function PageFooterActions(props: PageFooterActionsProps) {
  const {
    onConfirm,
    onCancel,
    onConfirmText,
    onCancelText,
    confirmButtonProps,
    cancelButtonProps,
    confirmButton,
    buttonContainerProps,
    children,
    ...settings
  } = props
  const hasConfirm = onConfirm || onConfirmText || confirmButtonProps
  const hasCancel = onCancel || onCancelText || cancelButtonProps
  return (
    <YStack px="$5" pt="$3" pb="$5" gap="$4" bg="$bgApp" {...settings}>
      {children}
      {/* Where their words don't fit beside each other, the buttons lie beneath each other. */}
      <XStack flexWrap="wrap" gap="$2.5" {...buttonContainerProps}>
        {hasCancel && (
          <PageCancelButton
            flex={1}
            flexBasis={0}
            minWidth="min-content"
            px="$3"
            {...cancelButtonProps}
            onCancel={onCancel}
          >
            {onCancelText}
          </PageCancelButton>
        )}
        {confirmButton ??
          (hasConfirm && (
            <PageConfirmButton
              flex={1}
              flexBasis={0}
              minWidth="min-content"
              px="$3"
              {...confirmButtonProps}
              onConfirm={onConfirm}
            >
              {onConfirmText}
            </PageConfirmButton>
          ))}
      </XStack>
    </YStack>
  )
}
