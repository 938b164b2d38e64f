/*
 * Draws a centred placeholder of icon, title, description and buttons, leaving out what isn't
 * given. A title is also announced while the focus is in an input. The props for the single parts
 * are spread after the defaults, so a caller can replace any of those.
 */
import { useEffect, type ReactNode } from 'react'
import { Button, type ButtonProps } from '../button/Button'
import { Icon, type IconProps } from '../icons/Icon'
import type { IconName } from '../icons/findDrawing'
import type { StackProps } from '../primitives/createStack'
import { SizableText, type SizableTextProps } from '../primitives/SizableText'
import { YStack } from '../primitives/stacks'
import { announce } from '../system/announce'
import { withStaticProperties } from '../utils/withStaticProperties'

export type EmptyProps = Omit<StackProps, 'children' | 'title'> & {
  icon?: IconName
  iconProps?: Omit<IconProps, 'name'>
  title?: ReactNode
  titleProps?: SizableTextProps
  description?: ReactNode
  descriptionProps?: SizableTextProps
  /**
   * Settings for the ready-made button, while `button` takes a finished node. Given both, both are
   * drawn, this one first.
   */
  buttonProps?: ButtonProps
  button?: ReactNode
}

/**
 * Also offered as `Empty.Button`, so that a node passed as `button` can have the same look and
 * distance from the text.
 */
export const EmptyButton = (props: ButtonProps) => (
  <Button variant="primary" size="medium" mt="$6" {...props} />
)

function EmptyState({
  icon,
  iconProps,
  title,
  titleProps,
  description,
  descriptionProps,
  buttonProps,
  button,
  ...props
}: EmptyProps) {
  // Runs on mount and when the title changes, so drawing the same title again stays silent. Only a
  // string can be announced; a title made of elements is passed over, and so is a focus in a
  // textarea.
  useEffect(() => {
    // Whoever types into a search is elsewhere when nothing is found.
    if (typeof title === 'string' && document.activeElement instanceof HTMLInputElement) announce(title)
  }, [title])

  // An empty string counts as not given. Without title and description their column is left out as
  // well, margins included.
  return (
    <YStack p="$5" alignItems="center" justifyContent="center" {...props}>
      {icon && <Icon name={icon} size="$16" color="$iconSubdued" mb="$6" {...iconProps} />}
      {(title || description) && (
        <YStack alignItems="center" maxWidth="$64">
          {title && (
            <SizableText size="$headingXl" textAlign="center" textWrap="balance" mb="$2" {...titleProps}>
              {title}
            </SizableText>
          )}
          {description && (
            <SizableText
              size="$bodyLg"
              textAlign="center"
              textWrap="balance"
              color="$textSubdued"
              {...descriptionProps}
            >
              {description}
            </SizableText>
          )}
        </YStack>
      )}
      {buttonProps && <EmptyButton {...buttonProps} />}
      {button}
    </YStack>
  )
}

/** Stands where a page has nothing to show, and says what can be done about it. */
export const Empty = withStaticProperties(EmptyState, { Button: EmptyButton })
