/*
 * Draws small labels whose colours and text size follow from a type and a size. `useLook` settles
 * both: the own prop first, then the nearest look above, then a default. The frame hands its
 * settled look down through context, so the texts inside match it without props of their own.
 */
import { createContext, use, type ReactNode } from 'react'
import type { StackProps } from '../primitives/createStack'
import { SizableText, type SizableTextProps } from '../primitives/SizableText'
import { XStack } from '../primitives/stacks'
import type { ColorToken } from '../style/colorTokens'
import { withStaticProperties } from '../utils/withStaticProperties'

export type BadgeType = 'success' | 'info' | 'warning' | 'critical' | 'default'
type BadgeLook = { badgeType?: BadgeType; badgeSize?: 'lg' | 'sm' }

const colors: Record<BadgeType, { bg: ColorToken; text: ColorToken }> = {
  success: { bg: '$bgSuccess', text: '$textSuccess' },
  info: { bg: '$bgInfo', text: '$textInfo' },
  warning: { bg: '$bgCaution', text: '$textCaution' },
  critical: { bg: '$bgCritical', text: '$textCritical' },
  default: { bg: '$bgStrong', text: '$textSubdued' },
}

/**
 * Empty outside of any badge or provider, which leaves the choice to the defaults in `useLook`.
 */
const BadgeContext = createContext<BadgeLook>({})

function useLook({ badgeType, badgeSize }: BadgeLook) {
  const outer = use(BadgeContext)
  // Type and size are settled separately: a badge of type `info` inside a look of `critical` and
  // `lg` becomes `info` and `lg`.
  return {
    badgeType: badgeType ?? outer.badgeType ?? 'default',
    badgeSize: badgeSize ?? outer.badgeSize ?? 'sm',
  } as const
}

function BadgeText({ badgeType, badgeSize, ...props }: SizableTextProps & BadgeLook) {
  const look = useLook({ badgeType, badgeSize })
  return (
    <SizableText
      size={look.badgeSize === 'lg' ? '$bodyMdMedium' : '$bodySmMedium'}
      color={colors[look.badgeType].text}
      flexShrink={1}
      {...props}
    />
  )
}

function BadgeFrame({ badgeType, badgeSize, children, ...props }: StackProps & BadgeLook) {
  const look = useLook({ badgeType, badgeSize })
  // Only a child that is a single string gets wrapped in `BadgeText`. A number, or text mixed with
  // values, is drawn as it is and needs `Badge.Text` to get the look.
  return (
    <BadgeContext value={look}>
      <XStack
        alignItems="center"
        px="$2"
        py="$0.5"
        borderRadius="$1"
        maxWidth="100%"
        bg={colors[look.badgeType].bg}
        {...props}
      >
        {typeof children === 'string' ? <BadgeText userSelect="none">{children}</BadgeText> : children}
      </XStack>
    </BadgeContext>
  )
}

/** Gives the badges inside their look. */
const BadgeLookProvider = ({ children, ...look }: BadgeLook & { children: ReactNode }) => (
  <BadgeContext value={useLook(look)}>{children}</BadgeContext>
)

/**
 * `Badge.props` is a component too: it sets the look for the badges inside and draws no box.
 */
export const Badge = withStaticProperties(BadgeFrame, { Text: BadgeText, props: BadgeLookProvider })
