import { use, type ReactNode } from 'react'
import { Icon } from '../icons/Icon'
import type { IconName } from '../icons/findDrawing'
import type { StackProps } from '../primitives/createStack'
import { SizableText, type SizableTextProps } from '../primitives/SizableText'
import { Stack, YStack } from '../primitives/stacks'
import type { ColorToken } from '../style/colorTokens'
import { DialogContext } from './DialogContext'
import type { DialogTone } from './dialogTypes'

const tones: Record<DialogTone, { bg: ColorToken; icon: ColorToken }> = {
  default: { bg: '$bgStrong', icon: '$icon' },
  destructive: { bg: '$bgCritical', icon: '$iconCritical' },
  warning: { bg: '$bgCaution', icon: '$iconCaution' },
  success: { bg: '$bgSuccess', icon: '$iconSuccess' },
  info: { bg: '$bgInfo', icon: '$textInfo' },
}

export const DialogTitle = (props: SizableTextProps) => (
  <SizableText id={use(DialogContext).titleId} role="heading" aria-level={2} size="$headingXl" {...props} />
)

/**
 * Otherwise the button beside it would cover what scrolls. Reaches over the space above it, which a box that scrolls by itself
 * doesn't count.
 */
const stayInSight = (spaceAbove: number, isFooterFixed: boolean): StackProps => ({
  position: 'sticky',
  top: isFooterFixed ? -spaceAbove : 0,
  zIndex: 1,
  bg: '$bg',
  mt: -spaceAbove,
  pt: spaceAbove,
})

type DialogHeaderProps = {
  title?: ReactNode
  description?: ReactNode
  descriptionId: string
  icon?: IconName
  tone?: DialogTone
  spaceAbove: number
  /** The buttons stay where they are, and only what stands above them scrolls. */
  isFooterFixed: boolean
}

export function DialogHeader({
  title,
  description,
  descriptionId,
  icon,
  tone = 'default',
  spaceAbove,
  isFooterFixed,
}: DialogHeaderProps) {
  if (!title && !description && !icon) return null
  const isTitleOnly = title && !description && !icon
  return (
    <YStack px="$5" pb="$5" gap="$1.5" {...(isTitleOnly && stayInSight(spaceAbove, isFooterFixed))}>
      {icon && (
        <Stack alignSelf="flex-start" p="$3" mb="$3.5" borderRadius="$full" bg={tones[tone].bg}>
          <Icon name={icon} size="$7" color={tones[tone].icon} />
        </Stack>
      )}
      {title && <DialogTitle pr="$10">{title}</DialogTitle>}
      {typeof description === 'string' ? (
        <SizableText id={descriptionId} size="$bodyLg" color="$textSubdued" whiteSpace="pre-wrap">
          {description}
        </SizableText>
      ) : (
        description && <Stack id={descriptionId}>{description}</Stack>
      )}
    </YStack>
  )
}
