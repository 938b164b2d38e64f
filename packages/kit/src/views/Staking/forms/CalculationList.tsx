import type { ReactNode } from 'react'
import { SizableText, XStack, YStack, type SizableTextProps, type StackProps } from '@components/index'
import { InfoItemLabel } from '@kit/components/InfoItem/InfoItemLabel'

/** One fact of an order: what it is called, and its value. */
const CalculationListItem = (props: StackProps) => (
  <XStack
    alignItems="center"
    justifyContent="space-between"
    gap="$3"
    minHeight="$7"
    $xs={{ flexWrap: 'wrap' }}
    animation="quick"
    enterStyle={{ opacity: 0 }}
    {...props}
  />
)

const Label = ({ children, tooltip }: { children: string; tooltip?: string }) => (
  <XStack
    flex={tooltip ? undefined : 1}
    maxWidth={tooltip ? '50%' : undefined}
    $xs={{ flexBasis: 'auto', maxWidth: '100%' }}
  >
    <InfoItemLabel title={children} questionMarkContent={tooltip} />
  </XStack>
)

const Value = (props: SizableTextProps) => (
  <SizableText size="$bodyLgMedium" textAlign="right" flexShrink={1} {...props} />
)

const List = ({ children }: { children: ReactNode }) => <YStack gap="$2">{children}</YStack>

export const CalculationList = Object.assign(List, {
  Item: Object.assign(CalculationListItem, { Label, Value }),
})
